namespace TavinWendle.Engine;

/// <summary>
/// An operation that content names, perhaps with one argument: <c>click="OnClickStar 2"</c>. It belongs to the nearest
/// object that has it, beginning with the one on which it is written, then upwards.
/// </summary>
public sealed class Call : IRelinked
{
    public Call(string operation, object? argument = null)
    {
        Operation = operation;
        Argument = argument;
    }

    public string Operation { get; }
    public object? Argument { get; }

    /// <summary>Where the search for the operation begins.</summary>
    public SceneObject? From { get; set; }

    /// <summary>Name of another object of the scene, whose operation it is.</summary>
    public string? Elsewhere { get; init; }

    /// <summary>The component that has the operation, once it is known.</summary>
    public Component? Target { get; set; }

    /// <summary>
    /// Calls with the argument that content wrote, else with the new value of what was changed. Nobody who has the
    /// operation: the call is lost, and the log says so.
    /// </summary>
    public void Run(object? value = null)
    {
        Target = Target.OrNone() ?? FindTarget();
        if (Target is null)
        {
            Log.Warning($"nobody hears \"{Operation}\"", From?.Path ?? "");
            return;
        }
        Operations.Call(Target, Operation, Argument ?? value);
    }

    public Component? FindTarget()
    {
        SceneObject? at = Elsewhere is null ? From : Scene.FindAnywhere(Elsewhere);
        for (; at is not null; at = Elsewhere is null ? at.Parent : null)
        {
            foreach (Component component in at.ComponentList)
            {
                if (Operations.Find(component.GetType(), Operation) is not null)
                {
                    return component;
                }
            }
        }
        return null;
    }

    public object Relink(Func<object, object> toCopy) => new Call(Operation, Argument)
    {
        From = From is null ? null : (SceneObject)toCopy(From),
        Elsewhere = Elsewhere,
        Target = Target is null ? null : (Component)toCopy(Target),
    };

    public override string ToString() => Argument is null ? Operation : $"{Operation} {Argument}";
}
