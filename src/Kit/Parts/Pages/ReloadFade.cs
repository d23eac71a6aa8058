namespace UiKit;

/// <summary>Takes a page along into the next scene. There it fades away, so that no scene ends at a blow.</summary>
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
