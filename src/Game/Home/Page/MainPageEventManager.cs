/*
 * Carries the home page's events, such as the play press that MainPageController listens to,
 * between otherwise separate components.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The home page's own bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class MainPageEventManager : EventBus<MainPageEventTypes>
{
    public static MainPageEventManager? Instance => The<MainPageEventManager>();
}

public enum MainPageEventTypes
{
    PlayButtonClicked,
    MainPage_SubStateChanged,
    MainPage_FooterItem_Clicked,
}
