namespace Quenmarsh.Vellacor.Endless;

/// <summary>A feature's list of claims in the main save, and what makes a claim valid. <see cref="GameData.ClaimLists"/> has them all.</summary>
public abstract class ClaimList
{
    /// <param name="validate">Throws for a claim that its feature can't have written.</param>
    /// <param name="identity">What no two claims share: the reward would be paid twice.</param>
    /// <param name="duplicate">The message for a claim that is there twice.</param>
    public static ClaimList Of<TClaim, TIdentity>(
        Func<GameData, List<TClaim>?> find, Action<TClaim> validate, Func<TClaim, TIdentity> identity, string duplicate) where TClaim : class =>
        new Typed<TClaim, TIdentity>(find, validate, identity, duplicate);

    /// <summary>Throws for the first claim that is malformed or there twice.</summary>
    public static void Check<TClaim, TIdentity>(List<TClaim>? claims, Action<TClaim> validate, Func<TClaim, TIdentity> identity, string duplicate)
    {
        if (claims is null)
            return;

        var known = new HashSet<TIdentity>(claims.Count);
        foreach (var claim in claims)
        {
            validate(claim);
            if (!known.Add(identity(claim)))
                throw new InvalidDataException(duplicate);
        }
    }

    /// <summary>Removes finished claims, except the newest <paramref name="kept"/> of all.</summary>
    public static void Forget<TClaim>(List<TClaim>? claims, int kept, Func<TClaim, bool> isFinished)
    {
        if (claims?.Count > kept)
            claims.RemoveAll(claims.SkipLast(kept).Where(isFinished).ToHashSet().Contains);
    }

    /// <inheritdoc cref="Check{TClaim,TIdentity}"/>
    public abstract void Check(GameData save);

    /// <summary>Empty for records that are only ever written as paid.</summary>
    public abstract IEnumerable<IClaim> ClaimsIn(GameData save);

    /// <inheritdoc cref="Forget{TClaim}"/>
    public abstract void Forget(GameData save, int kept, Func<IClaim, bool> isFinished);

    sealed class Typed<TClaim, TIdentity>(
        Func<GameData, List<TClaim>?> find, Action<TClaim> validate, Func<TClaim, TIdentity> identity, string duplicate) : ClaimList
        where TClaim : class
    {
        public override void Check(GameData save) => Check(find(save), validate, identity, duplicate);

        public override IEnumerable<IClaim> ClaimsIn(GameData save) => find(save)?.OfType<IClaim>() ?? [];

        public override void Forget(GameData save, int kept, Func<IClaim, bool> isFinished) =>
            Forget(find(save), kept, claim => claim is IClaim known && isFinished(known));
    }
}
