/*
 * Calls one callback on its components, sorted by kind.Order. Add and Remove never shift members:
 * newcomers wait in joining and leavers become null gaps, which the loop skips. The next Run
 * settles both before its loop, so indexes hold while callbacks change the list.
 */
namespace Engine;

/// <summary>The components that receive one kind of frame callback, in execution order. It may be modified while it runs.</summary>
sealed class PhaseList
{
    readonly List<Component?> members = [];
    readonly List<Component> joining = [];
    bool hasGaps;

    public void Add(Component component) => joining.Add(component);

    public void Remove(Component component)
    {
        if (joining.Remove(component))
            return;

        var place = members.IndexOf(component);
        if (place < 0)
            return;

        members[place] = null;
        hasGaps = true;
    }

    public void Run(Action<Component> callback)
    {
        Settle();
        for (var i = 0; i < members.Count; i++)
        {
            if (members[i] is { } component)
                World.Guard(component, callback);
        }
    }

    void Settle()
    {
        if (hasGaps)
        {
            members.RemoveAll(static member => member is null);
            hasGaps = false;
        }

        foreach (var component in joining)
        {
            var place = members.Count;
            // Passes only higher orders, so equal ones keep their order of arrival: 5 joining 0,
            // 5, 10 lands at index 2.
            while (place > 0 && members[place - 1]!.kind.Order > component.kind.Order)
                place--;

            members.Insert(place, component);
        }

        joining.Clear();
    }
}
