/*
 * Maps each sound event to an action that decides whether, when and at what pitch it plays.
 * CreateRules builds the table from special cases, then the sounds for home only, then a plain
 * default for the rest. The actions check the event's data through With and end in
 * PlaySoundEffect, often by way of a helper that adds a delay, a repetition or a condition on the
 * current screen. Merges keep state between events, as their pitch depends on the previous ones.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The conditions, delays and pitch steps of the sounds. One without a rule plays at once.</summary>
partial class AudioController
{
    const float TickSeconds = 0.05f;
    const float ComboSeconds = 2;

    static readonly AudioEnum[] playsAtHome =
    [
        AudioEnum.NextLevelUpdateButton, AudioEnum.IAPSuccedWithTextAnimation, AudioEnum.MissionCenterChestOpen,
        AudioEnum.RewardClaimableTransition, AudioEnum.AncientBaseSink, AudioEnum.AncientContentSelection, AudioEnum.AncientContentAppear,
        AudioEnum.AncientContentMatch, AudioEnum.AncientGateOpen,
    ];

    Tween? tableEndVudoDestroyTween;
    /// <summary>
    /// The lowest value makes the first merge count as the start of a new chain.
    /// </summary>
    double lastMerge = double.MinValue;
    int mergesInRow;

    /// <summary>
    /// A missing controller or no open screen counts as false.
    /// </summary>
    static bool IsFullScreenUIShowing => UIShowController.Instance?.GetCurrentShowingUI()?.GetIsFullScreen() == true;

    Dictionary<AudioEnum, Action<object?>> CreateRules()
    {
        var rules = new Dictionary<AudioEnum, Action<object?>>
        {
            [AudioEnum.Activation_Music] = SwitchMusic,
            [AudioEnum.StopBackgroundMusic] = _ => StopBackgroundMusic(pause: false),
            [AudioEnum.StopPlayingSoundEffect] = With<StopSoundEffectEventData>(stopped => stopped.Types.ToList().ForEach(StopSoundEffect)),

            [AudioEnum.Navigation] = With<ButtonClickAudioEventData>(click => PlaySoundEffect(click.IsFeatureOpened ? AudioEnum.Navigation : AudioEnum.FeatureNotActive)),
            [AudioEnum.Merge] = With<MergeButtonClickedEventParameters>(PlayMerge),
            [AudioEnum.ChallengeLevelMerge] = With<MergeButtonClickedEventParameters>(PlayMerge),
            [AudioEnum.SlotMergeable] = With<int>(slots => PlaySoundEffect(AudioEnum.SlotMergeable, slots)),
            [AudioEnum.VudoTransfer] = With<VudoTransferAudioEventData>(move => PlaySoundEffect(AudioEnum.VudoTransfer, Distance(move.FromSlotIndex, move.ToSlotIndex))),
            [AudioEnum.Shuffle] = _ => PlaySoundEffectWithMinDuration(AudioEnum.Shuffle, 0.2f, 1 + GlobalVariables.GameData.preferedAudios.GetValueOrDefault(AudioEnum.Shuffle)),
            [AudioEnum.Hammer] = With<HammerAnimaitonAudioEventData>(swing => PlayLater(AudioEnum.Hammer, 0.8f * swing.HammerMoveDuration)),

            [AudioEnum.LevelWin] = _ => PlayLater(AudioEnum.LevelWin, 0.1f),
            [AudioEnum.LevelCompleted] = _ => PlayLater(AudioEnum.LevelCompleted, 0.2f),
            [AudioEnum.LevelCompletedConfetti] = With<ConfettiAudioEventData>(_ =>
            {
                // Each rocket gets a whistle at its start and a bang once it has risen.
                PlayRow(AudioEnum.ConffettiWhistle, Fireworks.Starts);
                PlayRow(AudioEnum.LevelCompletedConfetti, Fireworks.Starts, Fireworks.RisingSeconds);
            }),
            [AudioEnum.LiveOpsCofettiEffectStarted] = _ => PlayRow(AudioEnum.LevelCompletedConfetti, Fireworks.Starts, 0.3f),
            [AudioEnum.LevelEndVudoRemove] = With<TableEndAudioEventData>(SweepTable),

            // All flying gold shares one sound.
            [AudioEnum.MoneySpawn] = With<MoneySpawnAudioEventData>(money =>
                PlayLater(AudioEnum.IAPSuccedWithTextAnimation, 0.1f, !money.IsHomePage || GameStateManager.IsAtHome)),
            [AudioEnum.ChestOpen] = With<ChestOpenAudioEventData>(chest => PlayLater(AudioEnum.ChestOpen, chest.Delay)),
            [AudioEnum.CollectionCardMovement] = With<CollectionCardMovementAudioEventData>(card => PlayLater(AudioEnum.CollectionCardMovement, card.Delay)),
            [AudioEnum.SeasonPassBankOpen] = _ => PlayLater(AudioEnum.SeasonPassBankOpen, 0.1f),

            [AudioEnum.LavaQuestUserSpawn] = _ => OnFullScreen(() => PlaySoundEffectWithMinDuration(AudioEnum.LavaQuestUserSpawn, 0.05f)),
            [AudioEnum.LavaQuestUserJump] = _ => OnFullScreen(() => PlaySoundEffect(AudioEnum.LavaQuestUserJump)),
            [AudioEnum.LavaQuestUserCountChange] = _ => OnFullScreen(() => PlaySoundEffect(AudioEnum.LavaQuestUserCountChange)),
            [AudioEnum.LavaQuestUserFall] = _ => OnFullScreen(() =>
                Later(0.18f, () => OnFullScreen(() => PlaySoundEffectWithMinDuration(AudioEnum.LavaQuestUserFall, 0.2f)))),

            [AudioEnum.WinStreakRising] = _ => PlayOverHome(AudioEnum.WinStreakRising),
            [AudioEnum.WinStreakFalling] = _ => PlayOverHome(AudioEnum.WinStreakFalling),
            [AudioEnum.WinStreakBarIncrease] = With<LiveOpsProgressionBarAudioEventData>(bar =>
            {
                // Home is checked once, before the ticks are scheduled, while the combo rush bar
                // below checks at each tick.
                if (GameStateManager.IsAtHome)
                    PlayTicks(bar.Duration, () => PlaySoundEffect(AudioEnum.WinStreakBarIncrease)).With(bar.EaseType).After(bar.Delay);
            }),
            [AudioEnum.ComboRushProgressionBarFill] = With<LiveOpsProgressionBarAudioEventData>(bar =>
                PlayTicks(bar.Duration, () => PlayAtHome(AudioEnum.ComboRushProgressionBarFill))),
            [AudioEnum.LiveOpsLevelCompleteComboRushProgressionUpdate] = _ =>
                PlayLater(AudioEnum.LiveOpsLevelCompleteComboRushProgressionUpdate, 0.6f, GameStateManager.IsAtHome),
            [AudioEnum.LiveOpsPopInCreated] = With<LiveOpsPopInAudioEventData>(pops => PlayPops(AudioEnum.LiveOpsPopInCreated, pops, pops.DelayForeach)),
            [AudioEnum.LiveOpsPopInAdded] = With<LiveOpsPopInAudioEventData>(pops => PlayPops(AudioEnum.LiveOpsPopInAdded, pops, pops.SeqDuration)),
        };
        // Assigning by index replaces a rule already in the table for the same sound.
        foreach (var type in playsAtHome)
            rules[type] = _ => PlayAtHome(type);

        // Has to come last: TryAdd fills only the gaps, so the rules above stay in force.
        foreach (var type in Enum.GetValues<AudioEnum>())
            rules.TryAdd(type, _ => PlaySoundEffect(type));

        return rules;
    }

    /// <summary>Manhattan distance between two slots.</summary>
    static int Distance(int a, int b) =>
        Math.Abs(a / BoardPlan.Columns - b / BoardPlan.Columns) + Math.Abs(a % BoardPlan.Columns - b % BoardPlan.Columns);

    /// <summary>
    /// Wraps a typed handler for the untyped event parameter. A parameter that is null or of
    /// another type is ignored without a sound.
    /// </summary>
    static Action<object?> With<T>(Action<T> play) => parameter =>
    {
        if (parameter is T data)
            play(data);
    };

    /// <summary>
    /// Checks at the moment of the call, so a delayed sound has to pass through here again when its
    /// delay ends, as LavaQuestUserFall does.
    /// </summary>
    static void OnFullScreen(Action play)
    {
        if (IsFullScreenUIShowing)
            play();
    }

    /// <summary>The pitch rises with each merged slot, including those of a merge shortly before.</summary>
    void PlayMerge(MergeButtonClickedEventParameters merge)
    {
        // An empty merge returns before touching the state, so it neither extends nor breaks a
        // chain.
        if (merge.ComboCount < 1)
            return;

        var isChain = Time.Now - lastMerge < ComboSeconds;
        // A merge of 2 slots followed within two seconds by one of 3 plays at step 2, then 5.
        // After a longer pause the second would play at step 3.
        mergesInRow = merge.ComboCount + (isChain ? mergesInRow : 0);
        lastMerge = Time.Now;
        PlaySoundEffect(AudioEnum.Merge, mergesInRow);
    }

    void PlayAtHome(AudioEnum type)
    {
        if (GameStateManager.IsAtHome)
            PlaySoundEffect(type);
    }

    void PlayOverHome(AudioEnum type)
    {
        if (UIShowController.Instance is { IsShowingUI: true })
            PlayAtHome(type);
    }

    void Later(float seconds, Action play) => Tweens.Later(this, seconds, play).Unscaled();

    /// <summary>
    /// The condition is evaluated when the event arrives, not when the delay ends, so leaving home
    /// in between doesn't silence the sound.
    /// </summary>
    void PlayLater(AudioEnum type, float seconds, bool plays = true)
    {
        if (plays)
            Later(seconds, () => PlaySoundEffect(type));
    }

    void PlayRow(AudioEnum type, IEnumerable<float> times, float delay = 0)
    {
        // These timers aren't marked Unscaled, unlike those made by Later.
        foreach (var time in times)
            Tweens.Later(this, delay + time, () => PlaySoundEffect(type));
    }

    void PlayPops(AudioEnum type, LiveOpsPopInAudioEventData pops, float delay)
    {
        // Home is checked while scheduling and again as each pop plays, so leaving silences the
        // rest. With a delay of 0.3 and a step of 0.1, three pops sound at 0.3, 0.4 and 0.5
        // seconds.
        for (var i = 0; i < pops.PopsCount && GameStateManager.IsAtHome; i++)
            Later(delay + i * pops.DelayForeach, () => PlayAtHome(type));
    }

    Tween PlayTicks(float duration, Action play)
    {
        var row = new TweenRow(this);
        // Each tick plays first and then waits. The count is rounded down: 0.52 seconds give 10
        // ticks, and less than one interval gives an empty row.
        for (var i = 0; i < (int)(duration / TickSeconds); i++)
            row.Call(play).Interval(TickSeconds);

        return row;
    }

    /// <summary>Starts or stops the repeating sound of coins leaving the table.</summary>
    void SweepTable(TableEndAudioEventData sweep)
    {
        // Runs for a start as well as a stop, so two starts in a row can't leave two repeating
        // sounds.
        tableEndVudoDestroyTween?.Kill();
        if (sweep.Start)
            tableEndVudoDestroyTween = Tweens.Every(this, 0.1f, () => PlaySoundEffect(AudioEnum.LevelEndVudoRemove)).UntilHidden();
    }
}
