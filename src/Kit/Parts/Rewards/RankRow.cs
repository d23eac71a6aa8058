namespace UiKit;

/// <summary>A player in a ranking or a race. The player's own row is golden and a little wider.</summary>
public sealed partial class RankRow : Component, ILanguageChanged
{
    public int Rank
    {
        get => medal.Rank;
        set => medal.Rank = value;
    }

    public string PlayerName
    {
        get => nameText.Text;
        set => nameText.Text = value;
    }

    /// <summary>For example "23/30".</summary>
    public Phrase Score
    {
        get => scoreText.Text;
        set
        {
            scoreText.Text = value;
            Refresh();
        }
    }

    public bool IsMine
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    public void LanguageChanged() => Refresh();

    protected override void CopyFrom(Component original) => IsMine = ((RankRow)original).IsMine;
}
