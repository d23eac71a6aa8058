namespace UiKit;

/// <summary>
/// Keeps a canvas through a scene load and fades it out, to avoid a hard cut. While it hides the new scene, that scene gets no taps.
/// </summary>
sealed class ReloadFade : Component
{
    const float Seconds = 0.3f;
    const float MostlyHidden = 0.5f;
    const int AboveAll = 1000;

    Group group = null!;

    protected override void BuildLook()
    {
        group = Object.Get<Group>() ?? Object.Add<Group>();
        Object.Add<TouchArea>();
    }

    protected override void WhenCreated()
    {
        Object.Survive();
        group.FadesWhole = true;
        Object.Get<Canvas>()?.Order = AboveAll;
    }

    protected override void WhenSceneLoaded(Scene scene) =>
        group.FadeTo(0, Seconds).Unscaled().OnStep(() => group.CatchesTouches = group.Alpha > MostlyHidden).OnComplete(Object.Destroy);
}
