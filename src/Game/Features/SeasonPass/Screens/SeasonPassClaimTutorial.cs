using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>Once, after the first look at the track: everything but the first reward is dimmed until it is claimed.</summary>
public sealed class SeasonPassClaimTutorial : Component
{
    const float LightMargin = 12;

    Spotlight light = null!;
    SpeechBubble bubble = null!;
    Picture finger = null!;

    public void TryShowAfterIntro(SeasonPassScrollController track)
    {
        var saves = SeasonPassSaveManager.Instance!;
        if (saves.Data.ClaimTutorialEverShown || saves.Data.ClaimedNormalRewards.Contains(0) || track.GetFirstStepFreeReward() is not { } reward)
            return;

        // Written first, so that a showing that is cut short counts.
        saves.Data.ClaimTutorialEverShown = true;
        saves.SaveData();
        Object.SetActive(true);
        light.ShowAt(reward, LightMargin);
        bubble.PointAt(reward);
        var place = reward.MiddleOnScreen();
        finger.Object.Transform.Position = new Vector3(place.X + 90, place.Y - 160, 0);
        finger.Hop();
        Tweens.Every(this, 1.5f, () => finger.Hop()).UntilHidden();
    }

    protected override void BuildLook()
    {
        Object.Transform.Fill();
        light = Kit.Spotlight(Object);
        bubble = Kit.Tooltip(Object, Texts.Get("SeasonPass_FirstClaim"), 44);
        finger = Kit.Picture(Object, new IconArt(Icon.PointingFinger, 190)).CentredAt(0, 0);
        Object.SetActive(false);
    }
}
