namespace Quenmarsh.Vellacor.Endless;

/// <summary>A titled group of rows on the developer panel: <c>scene.DebugSection("Hat rush").Button("Add 10 hats", AddHats);</c></summary>
public sealed class DebugSection(string title)
{
    readonly List<DebugRow> rows = [];

    public string Title => title;

    public IReadOnlyList<DebugRow> Rows => rows;

    public DebugSection Button(string text, Action action) => Add(new DebugRow(() => text, action));

    /// <summary>A text that the panel reads again after each button; it may have several lines.</summary>
    public DebugSection Info(Func<string> text) => Add(new DebugRow(text, null));

    public DebugSection Toggle(string text, Func<bool> isOn, Action<bool> set) =>
        Add(new DebugRow(() => $"{text}: {(isOn() ? "ON" : "OFF")}", () => set(!isOn())));

    /// <summary>A row that holds its own controls, such as sliders.</summary>
    public DebugSection Widget<T>() where T : Component, new() => Add(new DebugRow(static () => "", null) { Widget = typeof(T) });

    DebugSection Add(DebugRow row)
    {
        rows.Add(row);
        return this;
    }
}

/// <param name="Action">Null for a row that only informs.</param>
public sealed record DebugRow(Func<string> Text, Action? Action)
{
    /// <summary>The component that the panel adds in place of a text.</summary>
    public Type? Widget { get; init; }
}

/// <summary>The debug sections of the scene, in the order of registration.</summary>
public sealed class DebugSections : Component
{
    public static DebugSections? Instance => The<DebugSections>();

    public List<DebugSection> All { get; } = [];
}

/// <summary>How an installer registers its debug section.</summary>
public static class DebugSectionRegistration
{
    /// <summary>The section with this title, created on first use.</summary>
    public static DebugSection DebugSection(this Scene scene, string title)
    {
        var all = scene.PartOrNew<DebugSections>().All;
        if (all.Find(section => section.Title == title) is not { } found)
            all.Add(found = new DebugSection(title));

        return found;
    }
}
