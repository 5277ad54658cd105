using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace TavinWendle;

/// <summary>
/// Something that the player is to do, and what it pays. Only the kinds named here can be read from a text, which may come
/// from outside. A saved task lacks what its list knows.
/// </summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "$type")]
[JsonDerivedType(typeof(CounterTask), "CounterTask, TavinWendle")]
[JsonDerivedType(typeof(ComboTask), "ComboTask, TavinWendle")]
[JsonDerivedType(typeof(CompleteLevelsInRowTask), "CompleteLevelsInRowTask, TavinWendle")]
[JsonDerivedType(typeof(LifeSendOrAskTask), "LifeSendOrAskTask, TavinWendle")]
[JsonDerivedType(typeof(BuildingRebuildTask), "BuildingRebuildTask, TavinWendle")]
[JsonDerivedType(typeof(MonumentStageRebuildTask), "MonumentStageRebuildTask, TavinWendle")]
[JsonDerivedType(typeof(PiggyBankTask), "PiggyBankTask, TavinWendle")]
[JsonDerivedType(typeof(CompleteStageTask), "CompleteStageTask, TavinWendle")]
[JsonDerivedType(typeof(UseBoosterTask), "UseBoosterTask, TavinWendle")]
[JsonDerivedType(typeof(BuildPieceTask), "BuildPieceTask, TavinWendle")]
[JsonDerivedType(typeof(FsmTask), "FsmTask, TavinWendle")]
public abstract class BaseTask
{
    private static readonly JsonSerializerOptions s_options = new(Json.Options)
    {
        AllowOutOfOrderMetadataProperties = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveOutWhatListsKnow } },
    };

    protected string? m_icon;

    /// <summary>The task's name in its list. A task of the story is called like the object that it follows.</summary>
    public virtual string Uid { get; set; } = "";

    /// <summary>Key of its words.</summary>
    public virtual string? Title { get; set; }

    /// <summary>The first one is paid.</summary>
    public virtual List<Price> Reward { get; set; } = [];

    public virtual TaskStatus State { get; set; }

    public virtual string? Icon
    {
        get => m_icon;
        set => m_icon = value;
    }

    [JsonIgnore]
    public abstract bool Completed { get; }

    /// <summary>One of <see cref="TaskType"/>.</summary>
    public abstract string GetTaskType();

    /// <summary>A deed was reported. Answers whether it counts.</summary>
    public abstract bool Update(object? value, object? param2);

    /// <summary>Begins anew.</summary>
    public abstract void Reset();

    /// <summary>"CompleteLevelsRow" is told as "complete_levels_row".</summary>
    public virtual string GetAnaliticsUid()
    {
        StringBuilder name = new();
        foreach (char letter in GetTaskType())
        {
            name.Append(char.IsUpper(letter) && name.Length > 0 ? "_" : "").Append(char.ToLowerInvariant(letter));
        }
        return name.ToString();
    }

    public bool ShouldSerializeTitle() => false;

    public bool ShouldSerializeReward() => false;

    public bool ShouldSerializeIcon() => false;

    public string Serialize() => JsonSerializer.Serialize(this, s_options);

    public static BaseTask? Deserialize(string data) => JsonSerializer.Deserialize<BaseTask>(data, s_options);

    private static void LeaveOutWhatListsKnow(JsonTypeInfo kind)
    {
        foreach (JsonPropertyInfo member in kind.Properties)
        {
            member.ShouldSerialize = member.Name switch
            {
                nameof(Title) => static (task, _) => ((BaseTask)task).ShouldSerializeTitle(),
                nameof(Reward) => static (task, _) => ((BaseTask)task).ShouldSerializeReward(),
                nameof(Icon) => static (task, _) => ((BaseTask)task).ShouldSerializeIcon(),
                _ => member.ShouldSerialize,
            };
        }
    }
}
