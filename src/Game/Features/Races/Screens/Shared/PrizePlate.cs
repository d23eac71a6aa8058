using Quenmarsh.Vellacor.Endless;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>What a rank wins: icons with their amounts on a cream plate, side by side or below each other.</summary>
public sealed class PrizePlate : Component
{
    const float IconLength = 80;
    const float Step = 112;
    const float ColumnStep = 102;

    bool isColumn;
    IReadOnlyList<ItemReward> shown = [];

    /// <param name="isColumn">Grows downwards from its place; a row is centred on it.</param>
    public static PrizePlate Add(SceneObject parent, float x, float y, bool isColumn = false)
    {
        var at = parent.AddChild("Prizes");
        at.Transform.Size = Vector2.Zero;
        return at.CentredAt(x, y).Add<PrizePlate>(plate => plate.isColumn = isColumn);
    }

    /// <summary>Packs that aren't visible yet are left out; without anything else, the plate is hidden.</summary>
    public void Show(IEnumerable<ItemReward> rewards)
    {
        var visible = rewards.Where(static reward => reward.IsVisible).ToList();
        Object.SetActive(visible.Count > 0);
        if (visible.SequenceEqual(shown))
            return;

        shown = visible;
        foreach (var old in Object.Children.ToList())
            old.Destroy();

        if (isColumn)
            BuildColumn();
        else
            BuildRow();
    }

    void BuildRow()
    {
        var width = Step * shown.Count + 30;
        Kit.Picture(Object, new PanelArt(width, 124)).At(-width / 2, -62);
        foreach (var (i, reward) in shown.Index())
        {
            var x = Step * (i - (shown.Count - 1) / 2f);
            Kit.Picture(Object, reward.Icon.At(IconLength, Palette.Cream)).CentredAt(x, -13);
            Kit.Number(Object, reward.AmountText, 36, Palette.Ink).At(x, 35, Step - 6);
        }
    }

    void BuildColumn()
    {
        Kit.Picture(Object, new PanelArt(208, ColumnStep * shown.Count + 10)).At(0, 0);
        foreach (var (i, reward) in shown.Index())
        {
            var y = 56 + ColumnStep * i;
            Kit.Picture(Object, reward.Icon.At(IconLength, Palette.Cream)).CentredAt(56, y);
            Kit.Number(Object, reward.AmountText, 42, Palette.Ink).At(146, y, 104);
        }
    }
}
