/*
 * Joins a name, a slider and a value text in one row. Add creates the parts and hands them to
 * Init, which sets the range and start value without reporting them. Later moves of the slider go
 * through ValueChange to the text and the callback.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A labelled slider that shows its value and reports changes to one callback.</summary>
public sealed class SliderBinder : Component
{
    Slider slider = null!;
    Label nameText = null!;
    Label valueText = null!;
    Action<float>? changeValue;

    public static SliderBinder Add(SceneObject parent, string name, float value, Vector2 range, Action<float> changeValue, bool isWhole = false)
    {
        var binder = parent.AddChild(name).Add<SliderBinder>();
        // Has to come first, as IsWhole and Init use the slider and labels made here.
        binder.BuildParts();
        binder.slider.IsWhole = isWhole;
        binder.Init(name, value, range, changeValue);
        return binder;
    }

    public void Init(string name, float initValue, Vector2 range, Action<float>? changeValue)
    {
        // Detached while range and value are set, so that neither can reach the callback of an
        // earlier Init.
        slider.Changed = null;
        (slider.Low, slider.High) = (range.X, range.Y);
        slider.SetSilently(initValue);
        slider.Changed = ValueChange;
        this.changeValue = changeValue;
        nameText.Text = name;
        valueText.Text = initValue.ToString("F1", CultureInfo.CurrentCulture);
    }

    public void ValueChange(float value)
    {
        valueText.Text = value.ToString("00.00", CultureInfo.CurrentCulture);
        changeValue?.Invoke(value);
    }

    /// <summary>Moves the slider and applies the value.</summary>
    public void UpdateGivenValue(float value)
    {
        // Set silently and then reported by hand, so the callback runs once even if the value is
        // unchanged.
        slider.SetSilently(value);
        ValueChange(value);
    }

    void BuildParts()
    {
        const float Height = DeveloperKit.ButtonHeight;

        Object.Transform.Size = new Vector2(DeveloperKit.RowWidth, Height);
        // The columns fill the 1020 wide row: name to 340, slider from 360 to 860, value from 900.
        nameText = DeveloperKit.Text(Object).At(0, 0, 340, Height);
        slider = Kit.Slider(Object, 500).At(360, 0);
        valueText = DeveloperKit.Text(Object).At(900, 0, 120, Height);
    }
}
