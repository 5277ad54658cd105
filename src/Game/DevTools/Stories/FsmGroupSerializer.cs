using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace TavinWendle;

/// <summary>Turns a part of a story into plain values, for whoever wants to see how a map's stories are set up.</summary>
public interface IFsmGroupSerializer
{
    Dictionary<string, object?> Serialize(object thing);

    object Deserialize(Dictionary<string, object?> dump);
}

/// <summary>Writes the named values of one class; what they hold is written in the same way.</summary>
public class FsmGroupSerializer(params string[] entries) : IFsmGroupSerializer
{
    public virtual object Deserialize(Dictionary<string, object?> dump) => throw new NotImplementedException("a dump is only for reading");

    public virtual Dictionary<string, object?> Serialize(object thing)
    {
        Dictionary<string, object?> dump = new() { ["_SystemType"] = thing.GetType().Name };
        if (thing is Component)
        {
            dump["_InstanceId"] = RuntimeHelpers.GetHashCode(thing);
        }
        foreach (string entry in entries)
        {
            dump[entry] = SerializeChild(GetInstanceField(thing.GetType(), thing, entry));
        }
        return dump;
    }

    /// <summary>The entry "m_levelFrom" is the property LevelFrom.</summary>
    public virtual object? GetInstanceField(Type type, object instance, string fieldName)
    {
        string name = fieldName.StartsWith("m_", StringComparison.Ordinal) ? fieldName[2..] : fieldName;
        return type.GetProperty(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase)!.GetValue(instance);
    }

    public virtual object? SerializeChild(object? value) => value switch
    {
        null or string => value,
        IEnumerable items => items.Cast<object?>().Select(SerializeChild).ToList(),
        Enum name => $"{name}",
        _ => FsmGroupSerializerBuilder.Create(value)?.Serialize(value) ?? value,
    };
}

/// <summary>Finds who can write a thing.</summary>
public static class FsmGroupSerializerBuilder
{
    private static readonly string[] s_speech =
    [
        "m_affectedStates", "m_text", "m_dialogPrefab", "m_showPoint", "m_showAboveTavin", "m_buttonText", "m_allowOnLoad", "m_scrollMap",
        "m_disableOnCancel", "m_highlightResourcesOnCancel", "m_transitionToStateOnOk", "m_transitionToStateOnCancel",
    ];

    private static readonly string[] s_logic = ["m_actionsOnLoading", "m_defaultActionsOnStateChange", "m_sideQuest"];

    private static readonly Dictionary<Type, IFsmGroupSerializer> s_known = new()
    {
        [typeof(FsmObject)] = new FsmGroupSerializer("m_currentState"),
        [typeof(FsmState)] = new StateSerializer(),
        [typeof(FsmTransition)] = new FsmGroupSerializer("m_stateFrom", "m_stateTo", "m_actionsAfterComplete", "m_conditionPrices", "m_conditionStates", "m_conditionLevels"),
        [typeof(ResetMapObject)] = new FsmGroupSerializer("m_setState", "m_setLastLevel", "isUnlockLevelsOnReset", "m_sideQuest", "m_sideQuestToUnlock"),
        [typeof(MapDialogDefText)] = new FsmGroupSerializer(s_speech),
        [typeof(MapDialogDefWantResources)] = new FsmGroupSerializer([.. s_speech, "m_priceContainerTag", "m_allowShop"]),
        [typeof(MapBlocker)] = new FsmGroupSerializer("m_level", "m_statesWhenUnlocked", "m_statesWhenLocked"),
        [typeof(FsmTransitionConditionPrice)] = new FsmGroupSerializer("m_priceContainerTag", "m_condition"),
        [typeof(FsmTransitionConditionLevel)] = new FsmGroupSerializer("m_level", "m_stage", "m_state"),
        [typeof(PriceContainer)] = new FsmGroupSerializer("m_tag", "m_prices", "m_target"),
        [typeof(LevelsHighlighter)] = new FsmGroupSerializer(
            "m_affectedStates", "m_allowOnLoad", "m_levelFrom", "m_levelTo", "m_levelFrom2", "m_levelTo2", "m_currencyToHighlight", "m_currencyToHighlight2"),
        [typeof(MapCollectObjectLogic)] = new FsmGroupSerializer(s_logic),
        [typeof(MapWellObjectLogic)] = new FsmGroupSerializer(s_logic),
        [typeof(MapObjectTarget)] = new FsmGroupSerializer(
            "m_affectedStates", "m_showPoint", "m_customResourceFlyPoint", "m_alignment", "m_hideIfNoResourcesCollected", "m_priceContainerTag", "m_hideBeforeLevel", "m_hideAfterLevel"),
        [typeof(MapObjectQuestButton)] = new FsmGroupSerializer("m_button", "additionalButtons", "m_showPoint", "m_showAboveTavin", "m_statesToShow", "m_statesToHighlight"),
        [typeof(MapBober)] = new FsmGroupSerializer("m_state", "m_texts", "m_forceTransitionsToStateOnClose"),
        [typeof(MapMultiBober)] = new FsmGroupSerializer("m_state", "m_defs", "m_forceTransitionsToStateOnClose"),
        [typeof(SceneObject)] = new ReferenceSerializer(),
        [typeof(Button)] = new ReferenceSerializer(),
    };

    public static IFsmGroupSerializer? Create(object thing) => s_known.GetValueOrDefault(thing.GetType());

    private sealed class StateSerializer : FsmGroupSerializer
    {
        public override Dictionary<string, object?> Serialize(object thing) => new(base.Serialize(thing)) { ["m_id"] = $"{thing}" };
    }

    /// <summary>Of other things of the map it is enough to know which one.</summary>
    private sealed class ReferenceSerializer : FsmGroupSerializer
    {
        public override Dictionary<string, object?> Serialize(object thing)
        {
            Dictionary<string, object?> dump = base.Serialize(thing);
            dump.TryAdd("_InstanceId", "none");
            return dump;
        }
    }
}
