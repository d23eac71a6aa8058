namespace UiKit;

/// <summary>
/// The look and motion of a popup: a dimmed page, the sheet with its ribbon, and whatever is put on <see cref="Content"/>,
/// one thing below the other. It opens whenever it is shown. Hidden with its panel it is gone at once, and only its picture fades.
/// </summary>
public sealed partial class PopupSheet : Component, IBackPressed
{
    /// <summary>The sheet grows from this scale, and shrinks to the other one.</summary>
    public const float SmallSheet = 0.7f;
    public const float ClosedSheet = 0.9f;

    const float DimSeconds = 0.18f;
    const float SheetSeconds = 0.32f;
    const float RibbonAfter = 0.08f;
    const float ContentAfter = 0.14f;
    const float ContentStep = 0.06f;
    const float CloseSeconds = 0.15f;

    /// <summary>A tap beside the sheet that comes sooner was meant for what stood there before.</summary>
    const double LeastOpen = 0.6;

    Tween? motion;
    SceneObject? page;
    double openSince;

    /// <summary>
    /// What happens when the player wants to leave, by the cross, the back button or a tap beside the sheet. Unless told otherwise,
    /// the popup closes.
    /// </summary>
    public Action? Leaving { get; set; }

    public bool IsOpen { get; private set; }

    /// <summary>False: whoever owns it opens and closes it.</summary>
    public bool OpensWhenShown { get; set; } = true;

    /// <summary>
    /// The page before it was as dark and showed the same prize. So both are there at once, and the sheet comes up below them.
    /// </summary>
    public bool TakesOverPrize { get; set; }

    /// <summary>Comes up: sheet, ribbon, content from top to bottom, buttons last.</summary>
    public Tween Open()
    {
        (Group.CatchesTouches, Group.Alpha) = (true, 1);
        dimming.Color = SKColors.White.WithAlpha(TakesOverPrize ? (byte)255 : (byte)0);
        sheetGroup.Alpha = 0;
        Sheet.Transform.Scale = new Vector3(SmallSheet);
        var growing = Sheet.ScaleTo(1, SheetSeconds).With(Ease.OutBack, Motions.Overshoot);
        if (TakesOverPrize)
            growing.OnStep(HoldPrize).OnKill(() => prizeGroup.IgnoresParents = false);

        var opening = new TweenRow(this)
            .Join(dimming.FadeTo(1, DimSeconds))
            .Join(sheetGroup.FadeTo(1, DimSeconds / 2))
            .Join(growing)
            .Join(Unfold());
        if (TakesOverPrize)
            TakeOverPrize();

        return Move(opening);
    }

    /// <summary>Shows another of its pages.</summary>
    public void TurnTo(SceneObject next)
    {
        motion?.Kill(complete: true);
        page?.SetActive(false);
        page = next;
        page.SetActive(true);
        if (IsOpen)
            Move(Unfold());
    }

    /// <summary>What comes out of the sheet as it opens: the ribbon unrolls, the content rises.</summary>
    public TweenRow Unfold()
    {
        IsOpen = true;
        openSince = Time.Unscaled;
        this.Sound("popup-opens");

        var row = new TweenRow(this);
        if (Ribbon.Object.IsActive)
            row.Insert(RibbonAfter, Ribbon.Unroll());

        if (!TakesOverPrize && Prize.Children.Count > 0)
            row.Insert(RibbonAfter, Prize.Pop());

        var start = ContentAfter;
        foreach (var thing in (page ?? Content).Children.Where(thing => thing.IsActive).OrderBy(thing => thing.Get<Button>() is not null))
        {
            row.Insert(start, thing.Rise());
            start += ContentStep;
        }

        if (CloseButton.Object.IsActive)
            row.Insert(start, CloseButton.Pop());

        return row;
    }

    /// <summary>Goes away. Whoever hides the whole panel does it when this has ended.</summary>
    public Tween Close()
    {
        (IsOpen, Group.CatchesTouches) = (false, false);
        this.Sound("popup-closes");
        return Move(new TweenRow(this)
            .Join(Sheet.ScaleTo(ClosedSheet, CloseSeconds))
            .Join(Group.FadeTo(0, CloseSeconds)));
    }

    public bool BackPressed()
    {
        if (!IsOpen || !CloseButton.Object.IsActive)
            return false;

        Leave();
        return true;
    }

    protected override void WhenActive()
    {
        if (OpensWhenShown)
            Open();
    }

    protected override void WhenInactive()
    {
        motion?.Kill(complete: true);
        if (IsOpen && HiddenPanel is { } panel)
            panel.ClosingTween = Close();

        IsOpen = false;
    }

    /// <summary>The popup or its panel, if just that was hidden and not the whole page around it.</summary>
    SceneObject? HiddenPanel
    {
        get
        {
            var hidden = Object.ActiveSelf ? Object.Parent : Object;
            return hidden is { ActiveSelf: false, Parent: null or { IsActive: true } } ? hidden : null;
        }
    }

    void TakeOverPrize()
    {
        Layout.Now(Sheet);
        prizeGroup.IgnoresParents = true;
        HoldPrize();

        // What lies on it is new.
        foreach (var crown in Prize.Children[^1].Children)
            crown.Pop();
    }

    /// <summary>The sheet grows, but what stands over it keeps its size and its place.</summary>
    void HoldPrize()
    {
        var inverse = 1 / Sheet.Transform.Scale.X;
        Prize.Transform.Scale = new Vector3(inverse);
        Prize.CentredAt(Width / 2, -PrizeRise - (inverse - 1) * (PrizeRise + Sheet.Transform.Height / 2));
    }

    void TapBeside()
    {
        if (Time.Unscaled - openSince > LeastOpen)
            BackPressed();
    }

    void Leave()
    {
        if (Leaving is null)
            Close();
        else
            Leaving();
    }

    Tween Move(Tween next)
    {
        motion?.Kill();
        return motion = next.UntilTap();
    }
}
