namespace Quenmarsh.Vellacor.Endless;

/// <summary>One step of the first tutorial.</summary>
public abstract class TutorialSectionBase
{
    readonly List<(EventTypes Type, Action<object?> Listener)> heard = [];

    protected TutorialController Controller { get; private set; } = null!;

    /// <summary>The first step of a start begins only when the table stands.</summary>
    public bool HasBegun { get; private set; }

    protected static GamePlayUIController? Hud => GamePlayUIController.Instance;

    protected static SlotController? Slots => TableManager.CurrentSlots;

    public static bool HasAnyMergeableSlotOnBoard()
    {
        Slots?.ReSetAllSlotsIsMergeable();
        return Slots?.HasAnyMergeableSlotsWithoutEvents() == true;
    }

    /// <summary>Begins the step.</summary>
    public void Enter(TutorialController controller)
    {
        Controller = controller;
        HasBegun = true;
        OnEnter();
    }

    public virtual void OnEnter() { }

    /// <summary>Each frame.</summary>
    public virtual void OnExecute() { }

    /// <summary>Ends the step, with all that still waits in it.</summary>
    public virtual void OnExit()
    {
        foreach (var (type, listener) in heard)
            GameEventManager.Instance?.UnSubscribe(type, listener);

        heard.Clear();
        StopWaiting();
        if (HasBegun)
            ShowNothing();

        HasBegun = false;
        RaiseTutorialStateChangeEvent();
    }

    public void RaiseTutorialStateChangeEvent() => EventTypes.TUTORIAL_STATE_CHANGED.Raise(new TutorialStateChangeEventParameters(GetType()));

    protected static string CollectText(int level) => Texts.Get("Tutorial_Variant2_CollectCoinsFormat", CoinPictures.Tag(level));

    protected static string MergeText(int level) => Texts.Get("Tutorial_Variant2_MergeToVudoFormat", Texts.Get("Gameplay_Merge"), CoinPictures.Tag(level));

    /// <summary>Listens to the main bus until the step ends.</summary>
    protected void Listen(EventTypes type, Action<object?> listener)
    {
        heard.Add((type, listener));
        GameEventManager.Instance?.Subscribe(type, listener);
    }

    /// <summary>Does something later, unless the step has ended by then.</summary>
    protected void After(float seconds, Action call) => Tweens.Later(Controller, seconds, call).Tagged(this);

    protected void StopWaiting() => Tweens.KillTagged(this);

    protected void Show(TutorialHint hint) => Controller.UpdateHomePageTutorial(hint);

    protected void ShowNothing() => Controller.UpdateHomePageTutorial(null);

    protected void Next() => Controller.OnNextSection();
}
