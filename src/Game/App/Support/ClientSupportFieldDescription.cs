/*
 * Holds one field change of a repair, made in two steps. The constructor turns the four texts into
 * an action and a typed value and throws if one can't be read, which happens before the progress
 * is touched. Apply then writes the value, or adds it to what is there.
 */
using Config;
using TavinWendle;

namespace Backend;

public enum ClientSupportFieldAction
{
    Unknown = 0,
    Add = 1,
    Set = 2,
}

/// <summary>One change of the progress. Only kinds of values that saved trees know can be named.</summary>
public sealed class ClientSupportFieldDescription
{
    public ClientSupportFieldDescription(string path, string value, string type, string action)
    {
        Action = action switch
        {
            "+" or "add" => ClientSupportFieldAction.Add,
            "=" or "set" => ClientSupportFieldAction.Set,
            _ => throw new FormatException($"Wrong action: {action}"),
        };
        // FormatException is among those that ApplyChangesForFieldsMode catches, so a wrong type
        // refuses the whole repair.
        Type = Factory.FindClass(type) ?? throw new FormatException($"Wrong type: {type}");
        Path = path;
        Value = (IConfigSerializableItem)Factory.CreateByHandlerType(Type);
        if (Value is not IConfigDeserializableFromTextItem readable)
        {
            throw new FormatException($"Wrong type: {type}");
        }
        readable.Deserialize(value);
    }

    public string Path { get; }

    public IConfigSerializableItem Value { get; }

    public Type Type { get; }

    public ClientSupportFieldAction Action { get; }

    public void Apply(Container progress)
    {
        // Adding needs something to add to, so an empty path first gets a record of the same
        // class.
        if (!progress.IsValueExists(Path))
        {
            ClientSupport.CreateEmptyRecord(Path, Type);
        }
        // Set comes first and takes every kind of value; what gets past it is an addition. A
        // stored 5 and an amount of 3 give 8.
        switch (Action, Value)
        {
            case (ClientSupportFieldAction.Set, _):
                progress.SetItem(Path, Value);
                break;
            case (_, ObscuredIntValue amount):
                progress.SetValue(Path, (CounterInt)((int)progress.GetValue<CounterInt>(Path) + (int)amount.GetValue()));
                break;
            case (_, IntValue amount):
                progress.SetValue(Path, progress.GetValue<int>(Path) + amount.GetValue());
                break;
            default:
                // Known only now, as the constructor doesn't compare action and type. The
                // fail-safe around the repair then undoes its earlier changes too.
                throw new InvalidOperationException("Add action may be applied only for int and ObscuredInt types");
        }
        Log.Info($"Field updated: {Path}");
    }
}
