namespace Quenmarsh.Core.EventBasedSystem;

/// <summary>Gives access to variables by their names. Who asks for the same name gets the same variable.</summary>
public abstract class VariableService
{
    /// <summary>What all names of this service have in common.</summary>
    protected abstract string ResourcePath { get; }

    protected T? Load<T>(string name) where T : class, new() => Runtime.Current.Part<Shelf>().Find<T>($"{ResourcePath}/{name}");

    /// <summary>They keep their values until the program ends.</summary>
    sealed class Shelf
    {
        readonly Dictionary<string, object> variables = [];

        public T? Find<T>(string path) where T : class, new()
        {
            if (!variables.TryGetValue(path, out var variable))
                variables[path] = variable = new T();

            return variable as T;
        }
    }
}
