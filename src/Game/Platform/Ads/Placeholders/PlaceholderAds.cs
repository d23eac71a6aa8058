namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Puts the local ad service's ads on screen. The card and the banner are built when they are first needed.</summary>
public sealed class PlaceholderAds : Component
{
    const float BannerHeight = 48;

    LocalAdMediation? service;
    SceneObject? card;
    SceneObject? banner;

    protected override void WhenActive()
    {
        service = LocalAdMediation.Current;
        service?.Changed += Refresh;
        service?.DebuggerRequested += OpenDebugger;
    }

    protected override void WhenInactive()
    {
        service?.Changed -= Refresh;
        service?.DebuggerRequested -= OpenDebugger;
    }

    static void OpenDebugger() => AdsRVCapDetailsPanel.Instance?.Open(AdsRVCapDetailsPanel.AdvancedTabIndex);

    void Refresh()
    {
        if (service!.Showing is not null)
            card ??= Canvas.Add("Ad", CanvasLayers.Blocking, Object).Object.AddHidden<PlaceholderAdCard>();

        if (service.IsBannerVisible)
            banner ??= BuildBanner();

        card?.SetActive(service.Showing is not null);
        banner?.SetActive(service.IsBannerVisible);
    }

    /// <summary>It fits into the margin below the boosters, so it covers nothing.</summary>
    SceneObject BuildBanner()
    {
        var page = Canvas.Add("Banner", CanvasLayers.Pages, Object).Object;
        var strip = Kit.Chip(page, Palette.Pill, Screen.Width - 48, BannerHeight - 4).At(24, Screen.Height - BannerHeight + 2);
        Kit.Number(strip, Texts.Get("Ads_BannerText"), 28);
        return page;
    }
}
