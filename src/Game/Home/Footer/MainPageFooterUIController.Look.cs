/*
 * Builds the row of five tabs along the bottom edge of the screen and files each tab's item under
 * its state, which is how the controller's other methods find, highlight and scale it.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class MainPageFooterUIController
{
    SceneObject row;

    protected override void BuildLook()
    {
        row = Picture.Add(Object, new FooterArt(), "Tabs").At(0, Screen.Height - FooterArt.Height);
        row.Add<WideScenery>();
        row.Add<HorizontalLayout>(static layout => layout.Align = Align.Middle);
        // Keep this order equal to GetFooterOrder in MainPagePanelTransitionService, which picks
        // the sliding side, and note that separators follow it too.
        AddItem(MainPageStates.Shop, Icon.Cart, "MainMenu_TabShop");
        AddItem(MainPageStates.Leaderboard, Icon.Trophy, "MainMenu_TabRanks");
        AddItem(MainPageStates.MainMenu, Icon.House, "MainMenu_TabHome");
        AddItem(MainPageStates.CalenderLevels, Icon.Calendar, "MainMenu_TabCalendar");
        AddItem(MainPageStates.Trophies, Sign.Cards(Palette.Purple), "MainMenu_TabCards");
    }

    void AddItem(MainPageStates state, Sign sign, string nameKey) =>
        itemsByState[state] = row.AddChild(state.ToString()).Add<MainPageFooterItem>(item => (item.State, item.Sign, item.NameKey) = (state, sign, nameKey));
}
