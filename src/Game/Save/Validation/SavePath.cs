namespace Quenmarsh.Vellacor.Endless;

/// <summary>Where in the save a value stands. It is only written out when something is wrong there.</summary>
readonly record struct SavePath(string Path, int Index = -1)
{
    public static implicit operator SavePath(string path) => new(path);

    public override string ToString() => Index < 0 ? Path : $"{Path}[{Index}]";
}
