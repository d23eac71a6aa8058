namespace Quenmarsh.Vellacor.Endless;

/// <summary>Picks the level of a jump with a slider, and writes it into the home page's level input.</summary>
public sealed class CustomLevelSlider : Component
{
    const int LastLevel = 200;

    Label? levelText;

    public void OnValueChanged(float value)
    {
        GlobalVariables.CustomLoadLevel = (int)value;
        TheCreated<CustomLevelInputController>()?.SetLevel((int)value);
        SetLevelText((int)value);
    }

    public void SetLevelText(int value) => levelText?.Text = $"C.P.Real: {value}";

    protected override void WhenCreated()
    {
        SliderBinder.Add(Object, "Next PLAY jumps to", -1, new Vector2(-1, LastLevel), OnValueChanged, isWhole: true);
        levelText = DeveloperKit.Paragraph(Object);
        SetLevelText(-1);
    }
}
