namespace UiKit;

/// <summary>Keeps a canvas through a scene load and fades it out, to avoid a hard cut.</summary>
sealed class ReloadFade : Component
{
    const float Seconds = 0.3f;
    const int AboveAll = 1000;

    Group group = null!;

    protected override void BuildLook() => group = Object.Get<Group>() ?? Object.Add<Group>();

    protected override void WhenCreated()
    {
        Object.Survive();
        (group.CatchesTouches, group.FadesWhole) = (false, true);
        Object.Get<Canvas>()?.Order = AboveAll;
    }

    protected override void WhenSceneLoaded(Scene scene) => group.FadeTo(0, Seconds).Unscaled().OnComplete(Object.Destroy);
}
