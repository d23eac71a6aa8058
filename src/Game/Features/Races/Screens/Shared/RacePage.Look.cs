/*
 * Builds the two faces of a race page: the running race and its result. BuildLook stacks land,
 * scene, track, head and texts under one object and adds the hidden result view beside it;
 * ShowRace and ShowResult later switch between the two. Derived pages supply the track through
 * AddTrack and may add a picture through BuildScene. Taps and overtakings come back through the
 * callbacks wired here.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

partial class RacePage
{
    const float Middle = 540;

    SceneObject running;
    Label aimText;
    Label gainText;
    SceneObject infoTutorialPanel;
    RaceResultView result;

    /// <summary>What is left of the race.</summary>
    protected TimeChip TimeChip { get; private set; } = null!;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Kit.Surround(Object, Race.Color);
        running = Object.AddChild("Race");
        running.Transform.Fill();
        Kit.Picture(running, new RaceLandArt(Race)).CatchesTouches = true;
        // The scene goes in before the track, so the track lies over whatever a derived page
        // draws.
        BuildScene(running);
        Track = AddTrack(running);
        Track.Overtaken = OnOvertaken;
        BuildHead();
        aimText = Kit.Heading(running, size: 52).At(Middle, 1790, 1000);
        gainText = Kit.Sentence(running, size: 37, color: Race == RaceKind.Car ? SKColors.White : Race.SoftInk).At(Middle, 1852, 1000);
        (gainText.Wraps, aimText.SmallestSize, gainText.SmallestSize) = (false, 30, 22);
        if (Race != RaceKind.Car)
            aimText.Style = new("display", 52, Race.Ink);

        result = RaceResultView.Add(Object, Race);
        result.Continued = OnContinued;
        // ShowsResult reads this active state, so the page counts as running until ShowResult is
        // called.
        result.Object.SetActive(false);
    }

    /// <summary>The picture above the track.</summary>
    protected virtual void BuildScene(SceneObject page) { }

    protected abstract RaceTrack AddTrack(SceneObject page);

    /// <summary>
    /// Lets a derived page implement the abstract AddTrack in one line by naming its track type.
    /// </summary>
    protected static T AddTrack<T>(SceneObject page) where T : RaceTrack, new() => page.AddChild("Track").Add<T>();

    void BuildHead()
    {
        var ribbon = Kit.Ribbon(running, Title, Race.Color, width: 620).CentredAt(Middle, 88);
        ribbon.Title.Case = LetterCase.Upper;
        TimeChip = Kit.TimeChip(running, color: Race.Night, height: 54).CentredAt(Middle, 188);
        Kit.IconButton(running, Glyph.Info, Palette.Blue, 88).At(24, 36).Clicked = OnInfoTapped;
        Kit.CloseButton(running).At(968, 36).Clicked = OnClickCloseButton;
        infoTutorialPanel = running.AddChild("Hint");
        infoTutorialPanel.Transform.Fill();
        // The hint fills the whole page, so it must let touches through to the track and the
        // buttons under it.
        infoTutorialPanel.Add<Group>().CatchesTouches = false;
        var hint = Kit.Picture(infoTutorialPanel, new IconArt(Icon.PointingFinger, 110)).CentredAt(74, 190);
        // The finger sits below the info button and swings between 190 and 206 from the top.
        hint.SlideYTo(-206, 0.5f).With(Ease.InOutSine).Forever(toAndFro: true);
        infoTutorialPanel.SetActive(false);
    }

    /// <summary>A rank won is celebrated, a rank lost noted.</summary>
    void OnOvertaken(bool byPlayer)
    {
        Kit.SoundPlayer(Object, byPlayer ? "streak-rises" : "streak-falls");
        if (byPlayer)
            Particles.PlayOnce(Track, Effects.Sparkles);
    }
}
