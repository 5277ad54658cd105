/*
 * Puts a first value of a given class at a path of the progress that has none, so that
 * ClientSupportFieldDescription.Apply can set it or add to it. Factory makes the object, and the
 * kinds listed with content get it here before it is stored.
 */
using Config;
using TavinWendle;

namespace Backend;

// Values that a repair changes before the player has them.
public static partial class ClientSupport
{
    /// <summary>
    /// Doesn't look whether the path is taken; Apply does so before it calls.
    /// </summary>
    public static void CreateEmptyRecord(string path, Type valueClass)
    {
        object record = Factory.CreateByHandlerType(valueClass);
        switch (record)
        {
            case IntValue or ObscuredIntValue or LongValue or ObscuredLongValue or FloatValue or BoolValue or DateTimeValue
                or PieceTypeValue or PriceValue or Vector2Value or CellPointValue:
                break;
            case StringValue text:
                text.SetValue("");
                break;
            case MissionValue goal:
                goal.SetValue(new Mission("", 0, 0, MissionTargetOperator.Equal, MissionTargetAction.Unknown, []));
                break;
            case CellsPositionsValue cells:
                cells.SetValue(new CellsPositions());
                break;
            case PieceWeightValue weight:
                weight.SetValue(new PiecesWeight());
                break;
            case TypeValue type:
                type.SetValue(typeof(int));
                break;
            default:
                // Nothing is stored yet at this point, and within a repair the exception also
                // undoes the changes made before it.
                throw new InvalidOperationException($"Unknown type: {valueClass}");
        }
        UserManager.Instance.SetItem(path, (IConfigSerializableItem)record);
    }
}
