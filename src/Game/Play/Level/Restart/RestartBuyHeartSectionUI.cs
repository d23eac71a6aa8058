using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>There is no heart for another try. The player can wait for the next one, or buy some.</summary>
public sealed partial class RestartBuyHeartSectionUI : PanelSection, IMonetizationUITrackable
{
    const int FewHearts = 2;

    public override Phrase Title => Texts.Get("Restart_Hearts");

    public override SKColor Color => Palette.Pink;

    public string MonetizationLocation => Panel is NoMoreMovesPanel ? "nmm_buy_heart" : "restart_buy_heart";

    public override bool CanShow => HeartController.Instance is { currentHeartAmount: < FewHearts };

    public override void Execute() => HeartOffers.OfferNotificationsOnce();

    protected override void WhenActive()
    {
        this.Listen([EventTypes.HEART_COUNT_CHANGED, EventTypes.HEART_ENDLESS_START], HandleButtons);
        HandleButtons(null);
    }
}
