/*
 * Draws one chest of a mission page and hands its taps on to the page. BuildLook makes the parts
 * at the size of the object, Show binds them to a StageChest, and Refresh redraws them from its
 * claim status. Open only plays the opening and changes no status, so the next Refresh decides how
 * the chest looks afterwards. Opened and Tapped are read at the moment of a tap and have to be set
 * by then.
 */
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>A chest on the board. A tap shows what it holds; its button opens it.</summary>
public sealed class MissionChestView : Component
{
    Picture chest = null!;
    Picture check = null!;
    Picture plate = null!;
    Label points = null!;
    CandyButton openButton = null!;

    public StageChest Chest { get; private set; } = null!;

    /// <summary>Called for a tap on the button.</summary>
    public Action<StageChest> Opened { get; set; } = null!;

    /// <summary>Called for a tap on the chest itself.</summary>
    public Action<MissionChestView> Tapped { get; set; } = null!;

    public void Refresh()
    {
        var status = Chest.ClaimStatus;
        var isOpen = status == StageChestClaimStatus.Claimed;
        chest.Art = new ChestArt(Object.Transform.Height, Chest.Tier, isOpen) { IsEmpty = isOpen };
        check.Object.SetActive(isOpen);
        openButton.Object.SetActive(status == StageChestClaimStatus.Claimable);
        // The plate and the button share the place below the chest (length + 11 and length - 2),
        // so the plate gives way while the button shows. A chest that needs no points has no
        // plate.
        plate.Object.SetActive(Chest.NeededPoints > 0 && status != StageChestClaimStatus.Claimable);
    }

    /// <summary>Chooses the chest, once.</summary>
    public void Show(StageChest shown)
    {
        Chest = shown;
        points.Text = Kit.Amount(shown.NeededPoints);
        Refresh();
    }

    /// <summary>The chest shakes and opens, still full.</summary>
    public void Open()
    {
        const float ShakeSeconds = 0.35f;
        openButton.Object.SetActive(false);
        check.Object.SetActive(false);
        chest.Art = new ChestArt(Object.Transform.Height, Chest.Tier);
        // The chest opens after 0.35 s, within the 0.6 s that MissionsBasePopup waits before it
        // shows the rewards.
        chest.PunchAngles(new Vector3(0, 0, 8), ShakeSeconds).OnComplete(() =>
        {
            chest.Art = new ChestArt(Object.Transform.Height, Chest.Tier, Open: true);
            chest.Beat(1.2f);
            Particles.PlayOnce(Object, Effects.Sparkles);
        });
    }

    protected override void BuildLook()
    {
        // The whole layout is worked out here from the height, so the object needs its size before
        // this component is added.
        var length = Object.Transform.Height;
        Object.Add<TouchArea>();
        Object.Add<Button>(button => button.Clicked = () => Tapped(this));
        chest = Kit.Picture(Object, new ChestArt(length, ChestTier.Wood)).CentredAt(length / 2, length / 2);
        check = Kit.Picture(Object, new DoneArt(54)).CentredAt(length / 2 + 50, length / 2 + 40);
        plate = Kit.Picture(Object, new PointsPlateArt()).CentredAt(length / 2, length + 11);
        points = Kit.Number(plate, size: 32, on: MissionLook.Town).At(52, 26, 90);
        openButton = Kit.Button(Object, Texts.Get("Mission_Open"), Palette.Green, 196, 76, 42).CentredAt(length / 2, length - 2);
        openButton.Clicked = () => Opened(Chest);
    }
}
