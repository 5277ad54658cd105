using System.Reflection;

namespace TavinWendle;

/// <summary>
/// The one seam to everything that lies on the device: a static call by class and method name, with typed arguments.
/// Behind it stand the game's own classes; an error in one reaches the caller.
/// </summary>
public static class DeviceBridge
{
    private static State Device => RunningGame.Single<State>();

    /// <summary>Hears every call before it is carried out; if it answers true, its result counts.</summary>
    public static CallRecorder? Recorder { get => Device.Recorder; set => Device.Recorder = value; }

    public static void Call(string className, string method, params object?[] arguments) => Invoke(className, method, arguments);

    public static T Call<T>(string className, string method, params object?[] arguments) => (T)Invoke(className, method, arguments)!;

    private static object? Invoke(string className, string method, object?[] arguments)
    {
        if (Device.Recorder is { } recorder && recorder(className, method, arguments, out object? recorded))
        {
            return recorded;
        }
        if (!Device.Classes.TryGetValue(className, out object? standIn))
        {
            throw new MissingMemberException($"the device has no class {className}");
        }
        if (standIn is IAnswersByName all)
        {
            return all.Answer(method, arguments);
        }
        MethodInfo? found = Array.Find(standIn.GetType().GetMethods(), candidate => candidate.Name == method && Fits(candidate, arguments));
        if (found is null)
        {
            throw new MissingMethodException(className, method);
        }
        return found.Invoke(standIn, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    private static bool Fits(MethodInfo method, object?[] arguments)
    {
        ParameterInfo[] parameters = method.GetParameters();
        return parameters.Length == arguments.Length
            && parameters.Zip(arguments).All(static pair => pair.Second is null
                ? !pair.First.ParameterType.IsValueType
                : pair.First.ParameterType.IsInstanceOfType(pair.Second));
    }

    private sealed class State
    {
        public Dictionary<string, object> Classes { get; } = DeviceClasses.All();
        public CallRecorder? Recorder { get; set; }
    }
}

public delegate bool CallRecorder(string className, string method, object?[] arguments, out object? result);

/// <summary>A class of the device that takes all its calls at one place.</summary>
internal interface IAnswersByName
{
    object? Answer(string method, object?[] arguments);
}
