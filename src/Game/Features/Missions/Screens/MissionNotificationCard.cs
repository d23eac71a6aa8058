/*
 * Plays the banner as one sequence of about 3.1 s. Show has Fill set the card up for the request,
 * then yields in turn for the slide in, the count, the check mark and the slide out. The same
 * pictures serve each request, so Fill also undoes what the run before left behind. Waits and
 * tweens use unscaled time and go on while game time stands still. Runs mustn't overlap, as they
 * move and fill the one board.
 */
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The banner of a finished mission. It slides in at the top, fills its bar and shows a check mark.</summary>
public sealed class MissionNotificationCard : Component
{
    const float Width = 1052;
    const float Height = 196;
    const float Top = 12;
    const float HiddenRise = 260;
    const float SlideSeconds = 0.5f;
    const float FillSeconds = 0.5f;
    const float CheckDelaySeconds = 0.2f;
    const float DisplaySeconds = 1;
    const float IntervalSeconds = 0.4f;

    Picture board = null!;
    Picture mission = null!;
    Picture prize = null!;
    Picture check = null!;
    Label message = null!;
    ProgressBar bar = null!;

    public IEnumerator<Wait> Show(NotificationRequest request)
    {
        Fill(request);
        // The resting height is read from the board itself, so the board has to stand there when a
        // run starts. The rise of 260 clears the 208 that the top margin and the height take up.
        var shown = board.Object.Transform.AnchoredPosition.Y;
        board.Object.Transform.AnchoredPosition += new Vector2(0, HiddenRise);
        yield return board.SlideYTo(shown, SlideSeconds).With(Ease.OutBack).Unscaled();

        // EndPoints is also the target, so the bar ends full. The cast drops fractions, so the
        // label counts whole points.
        yield return Tweens.Value(this, request.StartPoints, request.EndPoints, FillSeconds, value => ShowProgress((int)value, request.EndPoints)).With(Ease.Linear).Unscaled();

        yield return Wait.Unscaled(CheckDelaySeconds);

        // The check mark stands at the middle of the bar (250 + 568 / 2 = 534, 102 + 64 / 2 =
        // 134), so the bar has to go first.
        bar.Object.SetActive(false);
        check.Object.SetActive(true);
        check.Punch(0.4f, 0.6f).Unscaled();
        Particles.PlayOnce(check.Object, Effects.Sparkles);
        yield return Wait.Unscaled(DisplaySeconds);
        yield return board.SlideYTo(shown + HiddenRise, SlideSeconds).With(Ease.InBack).Unscaled();

        board.At((Screen.Width - Width) / 2, Top);
        yield return Wait.Unscaled(IntervalSeconds);
    }

    protected override void BuildLook()
    {
        board = Kit.Picture(Object, new MissionBoardArt(MissionLook.Meadow, Width, Height)).At((Screen.Width - Width) / 2, Top);
        mission = Kit.Picture(board, new IconArt(Icon.Trophy, 160)).CentredAt(128, 94);
        prize = Kit.Picture(board, new IconArt(Icon.Target, 140)).CentredAt(930, 94);
        message = Kit.Title(board, size: 54, on: MissionLook.MeadowNight).At(534, 56, 600);
        message.Wraps = false;
        bar = Kit.BackdropBar(board, 568, Palette.Orange, 64).At(250, 102);
        check = Kit.Picture(board, new DoneArt(76)).CentredAt(534, 134);
    }

    void Fill(NotificationRequest request)
    {
        board.Art = new MissionBoardArt(MissionLook.ColorOf(request.Variant), Width, Height);
        mission.Art = new IconArt(MissionLook.Of(request.Type).Icon, 160);
        prize.Art = new IconArt(request.Variant == MissionVariant.Pursuit ? Icon.Magnifier : Icon.Target, 140);
        message.Text = request.Message;
        bar.Object.SetActive(true);
        check.Object.SetActive(false);
        ShowProgress(request.StartPoints, request.EndPoints);
    }

    void ShowProgress(int progress, int target)
    {
        // Without the cast, 3 of 4 would give 0 instead of 0.75.
        bar.Share = (float)progress / target;
        bar.Text = $"{Kit.Amount(progress)}/{Kit.Amount(target)}";
    }
}
