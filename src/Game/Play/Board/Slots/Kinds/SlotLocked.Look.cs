/*
 * Builds the locked slot's pictures and swaps their art between two states, free and priced.
 * OnFetchAndCheckOpenableSlot picks the state and calls ShowFree or ShowPrice, so BuildLook must
 * have run before it. The decorator and the hand made here are used by the opening and attention
 * code.
 */
using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

partial class SlotLocked : ILanguageChanged
{
    const float ButtonFoot = 76;
    const float WordFoot = 153;

    SlotLockedDecorator decorator;
    WorldPicture lid;
    WorldPicture button;
    WorldPicture unlockLevel;
    TutorialHand hand;

    void ILanguageChanged.LanguageChanged()
    {
        // An inactive slot can skip this, as WhenActive refreshes the display with the language
        // then in use.
        if (Object.IsActive)
            InitializeSlotDecoration();
    }

    protected override void BuildLook()
    {
        lid = WorldPicture.Add(Object, new SlotArt(SlotLook.Locked), name: "Lid");
        lid.Order = BoardOrder.Slots;
        // The empty text stands only until ShowFree or ShowPrice sets new art.
        button = WorldPicture.Add(Object, new LidButtonArt(""), Camera.Area(0, SlotPlan.Height / 2 - ButtonFoot), "Price");
        button.Order = BoardOrder.Slots + 1;
        unlockLevel = WorldPicture.Add(Object, new LidWordArt(""), Camera.Area(0, SlotPlan.Height / 2 - WordFoot), "Level");
        unlockLevel.Order = BoardOrder.Slots + 1;
        decorator = Object.Add<SlotLockedDecorator>();
        hand = Object.AddChild("Tutorial hand").Add<TutorialHand>();
        hand.Object.SetActive(false);
    }

    /// <summary>The padlock hangs open.</summary>
    void ShowFree()
    {
        lid.Art = new SlotArt(SlotLook.Free);
        button.Art = new LidButtonArt(Texts.Get("Slot_Free"));
        unlockLevel.Object.SetActive(false);
        button.Breathe();
    }

    void ShowPrice(int price, bool isAffordable)
    {
        lid.Art = new SlotArt(SlotLook.Locked);
        // A price the player can't pay is drawn as off, but a tap still reaches OpenForGold, which
        // refuses it there.
        button.Art = new LidButtonArt(Kit.Amount(price), IsPrice: true, IsOff: !isAffordable);

        // The slot is free from that level on.
        unlockLevel.Object.SetActive(unlockAtCheckpointNumber > 0);
        unlockLevel.Art = new LidWordArt(Texts.Get("Slot_FreeAtLevelFormat", unlockAtCheckpointNumber), IsOnEnamel: true);
    }

    /// <summary>Sends gold from the balance display to the lock.</summary>
    void ShowPayment()
    {
        // Without a balance display the coins have no starting point and the payment goes unshown.
        if (ResourcePanelUI.Instance?.MoneyTargetPoint is { } goldDisplay)
            Kit.Pay(Icon.Coin, goldDisplay, this.OnScreen());
    }
}
