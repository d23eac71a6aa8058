using Quenmarsh.Collection;
using static Engine.Instances;

namespace Game.Tests;

/// <summary>Enters the card collection and taps through its packs.</summary>
public static class CardPacks
{
    public static CollectionSaveData Album => CollectionSaveManager.Instance!.CurrentData;

    public static CollectionSeasonData Season => CollectionManager.Instance!.ActiveSeason!;

    /// <summary>The pack screen while it is open.</summary>
    public static CollectionPackOpeningCanvas? PackScreen => TheCreated<CollectionPackOpeningCanvas>() is { Object.IsActive: true } open ? open : null;

    /// <summary>Joins the running season without its offer, welcome pack and tutorial.</summary>
    public static void EnterSeason(Action<CollectionSaveData>? change = null)
    {
        CollectionManager.Instance!.UpdateSeasonFromCalendar();
        (Album.IsOfferShown, Album.IsTutorialShown) = (true, true);
        change?.Invoke(Album);
        CollectionSaveManager.Instance!.SaveData();
    }

    /// <summary>Opens and claims every pack that shows within <paramref name="waitSeconds"/> of the last one. Returns their number.</summary>
    public static int OpenPacks(this PlayedLevel level, float waitSeconds = 3) => level.Game.OpenPacks(waitSeconds);

    /// <inheritdoc cref="OpenPacks(PlayedLevel, float)"/>
    public static int OpenPacks(this HeadlessGame game, float waitSeconds = 3)
    {
        const float StepSeconds = 0.25f;

        var opened = 0;
        for (var waited = 0f; waited < waitSeconds; waited += StepSeconds)
        {
            for (; PackScreen is { } screen; opened++, waited = 0)
            {
                Assert.True(game.AdvanceUntil(() => screen.CanOpen || screen.CanClaim));
                if (screen.CanOpen)
                    screen.OnClickOpenButton();

                Assert.True(game.AdvanceUntil(() => screen.CanClaim));
                screen.OnClickClaimButton();
                Assert.True(game.AdvanceUntil(() => PackScreen is not { CanOpen: false }));
            }

            game.Advance(StepSeconds);
        }

        return opened;
    }
}
