namespace Quenmarsh.Core.EventBasedSystem;

/// <summary>Looks up shared variables by name, creating each on first use.</summary>
public abstract class VariableService
{
    /// <summary>The prefix of this service's variable names.</summary>
    protected abstract string ResourcePath { get; }

    protected T? Load<T>(string name) where T : class, new() => Runtime.Current.Part<VariableStore>().Find<T>($"{ResourcePath}/{name}");

    /// <summary>Holds the variables until the program ends.</summary>
    sealed class VariableStore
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
