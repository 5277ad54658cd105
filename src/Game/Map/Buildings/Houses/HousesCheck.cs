/*
 * Compares the houses placed in the content with the tables of house prices. The first pass
 * gathers the guids of the table rows for the maps that MapUtils lists, and the second looks up
 * each placed house in that set, so their order matters. Both sets span the maps together, so a
 * guid may not be used again even on another map.
 */
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>Each house of a map has a name and a price of its own.</summary>
public sealed class HousesCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        HashSet<string> known = [];
        foreach (MapInfo world in MapUtils.GetMapInfos())
        {
            if (content.Data.TryGetValue($"Buildings_{world.Scene}", out CheckedData? table))
            {
                Check(content, table, known);
            }
        }
        HashSet<string> standing = [];
        foreach (XElement house in content.Things.SelectMany(static thing => thing.Value.DescendantsAndSelf()))
        {
            // An element counts as a placed house when it has both a guid and pictures; others are
            // passed over.
            if (house.Attribute("guid")?.Value is not { } guid || house.Attribute("pictures") is null)
            {
                continue;
            }
            // A repeated guid is reported as a duplicate alone; its price was looked up at the
            // first house.
            if (!standing.Add(guid))
            {
                content.Fault(house, $"there is a second house {guid}, and both would share one progress");
            }
            else if (!known.Contains(guid))
            {
                content.Fault(house, $"the table of houses doesn't know what the house {guid} costs");
            }
        }
    }

    private static void Check(CheckedContent content, CheckedData table, HashSet<string> known)
    {
        foreach (XElement house in table.Source.Elements("house"))
        {
            // Rows without a guid share the empty one, so the second of them is reported.
            string guid = house.Attribute("guid")?.Value ?? "";
            if (!known.Add(guid))
            {
                content.Fault(house, $"the house {guid} stands in the table twice");
            }
        }
    }
}
