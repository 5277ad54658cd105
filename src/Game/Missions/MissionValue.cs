/*
 * Turns a goal into a single XML element and back, so that it can lie in a tree beside simpler
 * values. Factory.Read passes the whole element to Deserialize when it has no value attribute, and
 * GetValueForSerialization writes the attributes that Deserialize reads.
 */
using System.Globalization;
using System.Xml.Linq;
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>A goal as levels and souls keep it: one element with its attributes.</summary>
public sealed class MissionValue : Config.Value<Mission>
{
    public override void Deserialize(string text)
    {
        XElement item = XElement.Parse(text);
        m_value = LeakWatcher.Watch(new Mission(
            Read("name"),
            int.Parse(Read("currentValue"), CultureInfo.InvariantCulture),
            int.Parse(Read("targetValue"), CultureInfo.InvariantCulture),
            EnumUtils.ParseEnum<MissionTargetOperator>(Read("targetOperator")),
            EnumUtils.ParseEnum<MissionTargetAction>(Read("targetAction")),
            ((string?)item.Attribute("tags")).DeserializePlainStringToList(",")));

        // A goal without one of its five required attributes stops with a FormatException; only
        // the tags may be missing. An empty attribute passes here and is left to the parser of its
        // field.
        string Read(string name) =>
            (string?)item.Attribute(name) ?? throw new FormatException($"a goal needs \"{name}\": {text}");
    }

    protected override string GetValueForSerialization() => new XElement("item",
        new XAttribute("name", m_value.Name ?? ""),
        new XAttribute("currentValue", m_value.CurrentValue),
        new XAttribute("targetValue", m_value.TargetValue),
        new XAttribute("targetOperator", m_value.TargetOperator),
        new XAttribute("targetAction", m_value.TargetAction),
        new XAttribute("type", nameof(MissionValue)),
        new XAttribute("tags", m_value.Tags.SerializeToPlainString(","))).ToString(SaveOptions.DisableFormatting);
}
