using System.Numerics;
using SkiaSharp;

namespace Game.Tests.Presentation;

/// <summary>
/// The room that a label has, taken from where it lies in English. Many labels have no box of their own: in any language they must
/// stay inside the parents around them, and clear of the labels and pictures beside them.
/// </summary>
sealed class LabelRoom
{
    /// <summary>Rectangles are larger than what is drawn in them, so they may cross by this much.</summary>
    const float Tolerance = 6;

    /// <summary>The part of the text size above and below the letters of a line.</summary>
    const float LineMargin = 0.2f;

    /// <summary>The part of a picture's size that may be empty at each edge.</summary>
    const float PictureMargin = 0.15f;

    /// <summary>Objects that are further apart in the tree may lie on pages that cover each other.</summary>
    const int NeighbourDepth = 4;

    readonly string english;
    readonly List<SceneObject> around;
    readonly List<Visual> beside;

    public LabelRoom(Label label, List<Visual> shown)
    {
        (Label, english) = (label, label.Layout.Characters);
        around = [.. SelfAndParents(label.Object.Parent).TakeWhile(static at => at.Get<ScrollView>() is null).Where(at => IsInside(at, 0))];
        beside = shown.FindAll(other => IsNeighbour(other) && !Touches(other, 0, 0));
    }

    public Label Label { get; }

    public static IEnumerable<SceneObject> SelfAndParents(SceneObject? start)
    {
        for (var at = start; at is not null; at = at.Parent)
            yield return at;
    }

    /// <summary>What is wrong with the label in the current language, or null.</summary>
    public string? FindFault()
    {
        var (text, isTranslated) = (Label.Layout, Label.Layout.Characters != english);
        if ((isTranslated || Label.Text.Key is not null) && (text.Overflows || text.HasBrokenWord))
            return "is too large for its box";

        if (!isTranslated)
            return null;

        if (around.Find(at => !IsInside(at, Tolerance)) is { } outer)
            return $"sticks out of '{outer.Name}'";

        return beside.Find(other => Touches(other, Tolerance, PictureMargin)) is { } hit
            ? $"runs into '{(hit is Label label ? label.Layout.Characters.ReplaceLineEndings(" ") : hit.Object.Name)}'"
            : null;
    }

    static SKRect BoxOf(Transform at) => SKRect.Create(at.Corner.X, at.Corner.Y, at.Width, at.Height);

    static SKRect LettersOf(Label label)
    {
        var (text, at, margins) = (label.Layout, label.Object.Transform, label.Margins);
        var spare = at.Size - new Vector2(text.Width + margins.X + margins.Z, text.Height + margins.Y + margins.W);
        var corner = at.Corner + new Vector2(margins.X + spare.X * (int)label.Align / 2, margins.W + spare.Y * (2 - (int)label.Rise) / 2);
        return SKRect.Inflate(SKRect.Create(corner.X, corner.Y, text.Width, text.Height), 0, -LineMargin * text.Size);
    }

    /// <summary>A label in another list may be scrolled out of view, and a turned one may lie on a card of a fan.</summary>
    bool IsNeighbour(Visual other)
    {
        var (own, at) = (Label.Object, other.Object);
        if (other is not Engine.Label)
            return at.Parent == own.Parent;

        return at != own && at.Transform.Rotation == own.Transform.Rotation && at.GetInParents<ScrollView>() == own.GetInParents<ScrollView>()
            && SelfAndParents(at).Take(NeighbourDepth).Intersect(SelfAndParents(own).Take(NeighbourDepth)).Any(static shared => shared.Parent is not null);
    }

    bool IsInside(SceneObject outer, float tolerance) =>
        SKRect.Inflate(BoxOf(outer.Transform), tolerance, tolerance).Contains(LettersIn(outer.Transform));

    bool Touches(Visual other, float tolerance, float pictureMargin)
    {
        var at = other.Object.Transform;
        var box = other is Label label ? LettersOf(label) : SKRect.Inflate(BoxOf(at), -pictureMargin * at.Width, -pictureMargin * at.Height);
        return SKRect.Inflate(box, -tolerance, -tolerance).IntersectsWith(LettersIn(at));
    }

    /// <summary>The label's letters in the coordinates of another object.</summary>
    SKRect LettersIn(Transform space)
    {
        var (letters, at) = (LettersOf(Label), Label.Object.Transform);
        var from = space.ToLocal(at.ToWorld(new Vector3(letters.Left, letters.Top, 0)));
        var to = space.ToLocal(at.ToWorld(new Vector3(letters.Right, letters.Bottom, 0)));
        return new SKRect(from.X, from.Y, to.X, to.Y).Standardized;
    }
}
