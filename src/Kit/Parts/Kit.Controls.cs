namespace UiKit;

/// <summary>Input controls.</summary>
partial class Kit
{
    public static CandyToggle Toggle(SceneObject parent, bool isOn = false) =>
        New<CandyToggle>(parent, "Toggle", 132, 68, toggle => toggle.SetSilently(isOn));

    /// <param name="value">From 0 to 1, unless other bounds are set.</param>
    public static CandySlider Slider(SceneObject parent, float width, float value = 0) =>
        New<CandySlider>(parent, "Slider", width, 84, slider => slider.SetSilently(value));

    /// <param name="hint">Shows while nothing is typed.</param>
    public static CandyField Field(SceneObject parent, Phrase hint = default, float width = 500, float height = 88)
    {
        var field = New<CandyField>(parent, "Field", width, height, null);
        field.Hint.Text = hint;
        return field;
    }

    /// <summary>A field that shows dots in place of what is typed.</summary>
    public static CandyField PasswordField(SceneObject parent, Phrase hint = default, float width = 500, float height = 88)
    {
        var field = Field(parent, hint, width, height);
        field.ShowsDots = true;
        return field;
    }

    public static TabBar Tabs(SceneObject parent, IReadOnlyList<Phrase> names, float width = 812) =>
        New<TabBar>(parent, "Tabs", width, TabsArt.Height, tabs => tabs.Names = names);

    /// <summary>A tooltip, hidden until shown: <c>Kit.Tooltip(page, "Reach coin 18").PointAt(slot);</c></summary>
    public static SpeechBubble Tooltip(SceneObject parent, Phrase text = default, float textSize = 32)
    {
        var bubble = New<SpeechBubble>(parent, "Tooltip", 100, 100, bubble => bubble.TextSize = textSize);
        bubble.Text = text;
        bubble.Hide();
        return bubble;
    }
}
