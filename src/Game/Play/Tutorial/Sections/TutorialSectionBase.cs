namespace Quenmarsh.Vellacor.Endless;

/// <summary>One step of the first-time tutorial.</summary>
public abstract class TutorialSectionBase
{
    readonly List<(EventTypes Type, Action<object?> Listener)> subscriptions = [];

    protected TutorialController Controller { get; private set; } = null!;

    /// <summary>False until the section is entered, which happens once the table is built.</summary>
    public bool HasBegun { get; private set; }

    protected static GamePlayUIController? Hud => GamePlayUIController.Instance;

    protected static SlotController? Slots => TableManager.CurrentSlots;

    public static bool HasAnyMergeableSlotOnBoard()
    {
        Slots?.ReSetAllSlotsIsMergeable();
        return Slots?.HasAnyMergeableSlotsWithoutEvents() == true;
    }

    public void Enter(TutorialController controller)
    {
        Controller = controller;
        HasBegun = true;
        OnEnter();
    }

    public virtual void OnEnter() { }

    /// <summary>Called every frame while the section is active.</summary>
    public virtual void OnExecute() { }

    /// <summary>Ends the step, dropping its listeners and delayed calls.</summary>
    public virtual void OnExit()
    {
        foreach (var (type, listener) in subscriptions)
            GameEventManager.Instance?.UnSubscribe(type, listener);

        subscriptions.Clear();
        CancelDelayedCalls();
        if (HasBegun)
            HideHint();

        HasBegun = false;
        RaiseTutorialStateChangeEvent();
    }

    public void RaiseTutorialStateChangeEvent() => EventTypes.TUTORIAL_STATE_CHANGED.Raise(new TutorialStateChangeEventParameters(GetType()));

    protected static Phrase CollectText(int level) => Texts.Get("Tutorial_Variant2_CollectCoinsFormat", CoinPictures.Tag(level));

    protected static Phrase MergeText(int level) => Texts.Get("Tutorial_Variant2_MergeToVudoFormat", Texts.Get("Gameplay_Merge"), CoinPictures.Tag(level));

    /// <summary>Listens to the main bus until the step ends.</summary>
    protected void Listen(EventTypes type, Action<object?> listener)
    {
        subscriptions.Add((type, listener));
        GameEventManager.Instance?.Subscribe(type, listener);
    }

    /// <summary>Schedules a call that is cancelled when the step ends.</summary>
    protected void After(float seconds, Action call) => Tweens.Later(Controller, seconds, call).Tagged(this);

    protected void CancelDelayedCalls() => Tweens.KillTagged(this);

    protected void Show(TutorialHint hint) => Controller.UpdateHomePageTutorial(hint);

    protected void HideHint() => Controller.UpdateHomePageTutorial(null);

    protected void Next() => Controller.OnNextSection();
}
