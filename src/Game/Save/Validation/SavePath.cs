namespace Quenmarsh.Vellacor.Endless;

/// <summary>The path of a value in the save, formatted only for error messages.</summary>
readonly record struct SavePath(string Path, int Index = -1)
{
    public static implicit operator SavePath(string path) => new(path);

    public override string ToString() => Index < 0 ? Path : $"{Path}[{Index}]";
}
