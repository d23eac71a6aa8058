namespace Engine;

/// <summary>
/// Copies an object by building it again, so that the copy's references point into the copy. Only objects and components that no
/// <c>BuildLook</c> created are cloned directly.
/// </summary>
static class ObjectCopy
{
    public static void Fill(SceneObject copy, SceneObject original)
    {
        Rebuild(original, copy, original);
        CopyFrom(original, copy);
    }

    static void Rebuild(SceneObject original, SceneObject copy, SceneObject top)
    {
        // BuildLook reads the object's size.
        copy.Transform.CopyFrom(original.Transform);
        foreach (var component in original.components.ToArray())
        {
            if (component.builder?.Object.IsIn(top) != true)
                copy.World.Attach(copy, component.CreateInstance(), component.setUp);
        }

        foreach (var child in original.children.ToArray())
        {
            if (child.builder?.Object.IsIn(top) != true)
                Rebuild(child, new SceneObject(child.Name, copy), top);
        }
    }

    static void CopyFrom(SceneObject original, SceneObject copy)
    {
        copy.Name = original.Name;
        copy.SetActive(original.activeSelf);
        copy.Layer = original.Layer;
        copy.Transform.CopyFrom(original.Transform);

        var counted = Math.Min(original.components.Count, copy.components.Count);
        for (var i = 0; i < counted; i++)
        {
            if (original.components[i].GetType() != copy.components[i].GetType())
                continue;

            copy.components[i].enabled = original.components[i].enabled;
            copy.components[i].Take(original.components[i]);
        }

        for (var i = 0; i < Math.Min(original.children.Count, copy.children.Count); i++)
            CopyFrom(original.children[i], copy.children[i]);
    }
}
