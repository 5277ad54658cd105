/*
 * Goes through the goal kinds of MissionName and the subclasses of PieceBlockerSoul, and reports
 * missing cards, texts, pictures and counting classes. The two halves are independent, and each is
 * skipped if its base template is not in the content. Both use TellMissing, which compares the
 * members of a group with one another.
 */
using System.Globalization;
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>Whoever adds a kind of goal or of obstacle hears what it still needs to be seen and understood.</summary>
public sealed class NewKindsCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        if (Find(content, "GoalWidget") is { } goals)
        {
            // CardOf answers a path, of which the last part is the template's name: "a/b/Card"
            // gives "Card". Kinds for which it answers null have no card and are dropped.
            foreach (string card in Enum.GetValues<MissionName>().Select(GamePlayTopPanel.CardOf).OfType<string>()
                .Select(static path => path.Split('/')[^1]).Where(card => content.Library.Template(card) is null))
            {
                content.Fault(goals, $"a kind of goal has no card \"{card}\"");
            }
            MissionBehaviourBuilder builder = new();
            MissionName[] kinds = [.. Enum.GetValues<MissionName>().Where(static kind => GamePlayTopPanel.CardOf(kind) is not null)];
            // Blames the card's own XML if it is there, else the base widget. It is called with
            // kinds from the list above, for which CardOf is not null.
            XElement PlaceOf(MissionName kind) => Find(content, GamePlayTopPanel.CardOf(kind)!.Split('/')[^1]) ?? goals;
            TellMissing(content, PlaceOf, kinds, static kind => $"goalHints.{kind}", content.HasText, "a text \"{0}\" for whoever taps it");
            TellMissing(content, PlaceOf, [.. kinds.Where(static kind => GameBoardCommonMissionView.IconOf(kind) is not null)],
                static kind => GameBoardCommonMissionView.IconOf(kind)!, icon => content.Library.FindSprite(icon) is not null, "a picture \"{0}\" for its card");
            foreach (MissionName kind in kinds)
            {
                // A trial goal, made just to see whether the builder has a class for this kind.
                Mission goal = new($"{kind}", 0, 1, MissionTargetOperator.GreaterOrEqual, MissionTargetAction.Success, []);
                if (builder.Create(goal, GameManager.Instance.MissionController) is null)
                {
                    content.Fault(goals, $"nothing counts the goal {kind}; write its class into MissionBehaviourBuilder.cs");
                }
            }
        }
        if (Find(content, "ObstacleBase") is { } obstacles)
        {
            // Made by reflection, so a concrete subclass needs a public constructor without
            // parameters, or this line throws.
            PieceBlockerSoul[] souls = [.. typeof(PieceBlockerSoul).Assembly.GetTypes()
                .Where(static type => type.IsSubclassOf(typeof(PieceBlockerSoul)) && !type.IsAbstract).Select(static type => (PieceBlockerSoul)Activator.CreateInstance(type)!)];
            XElement PlaceOf(PieceBlockerSoul soul) => Find(content, $"vaza_{soul.StandsOn}") ?? obstacles;
            // The pattern wants a Piece that says false. A missing template, or one without a
            // Piece, does not match and is not reported here.
            foreach (PieceBlockerSoul soul in souls.Where(soul => content.Library.Template($"vaza_{soul.StandsOn}")?.GetComponent<Piece>() is { IsObstacle: false }))
            {
                content.Fault(PlaceOf(soul), $"{soul.GetType().Name} stands on \"vaza_{soul.StandsOn}\", which shows no obstacle; write <WallBlockerSoulPiece/> into it");
            }
            TellMissing(content, PlaceOf, souls, static soul => $"icon_{soul.EntityType}", icon => content.Library.FindSprite(icon) is not null, "a picture \"{0}\" for goals that count it");
            TellMissing(content, PlaceOf, souls, static soul => $"specialHints.{soul.StandsOn}", content.HasText, "a text \"{0}\" for whoever taps it");
        }
    }

    /// <summary>Where nothing of the kind is there, it is a part of the content that comes without.</summary>
    private static void TellMissing<T>(CheckedContent content, Func<T, XElement> placeOf, T[] kinds, Func<T, string> nameOf, Func<string, bool> isThere, string need) where T : notnull
    {
        // A kind is reported if it lacks the thing while another of the group has it. With three
        // kinds and two texts the third is named; with no texts at all nothing is said.
        foreach (T kind in kinds.Where(kind => !isThere(nameOf(kind)) && Array.Exists(kinds, other => isThere(nameOf(other)))))
        {
            content.Fault(placeOf(kind), $"{(kind is Enum ? kind : kind.GetType().Name)} needs {string.Format(CultureInfo.InvariantCulture, need, nameOf(kind))}");
        }
    }

    /// <summary>
    /// When no name matches, the default pair has a null Value, which the callers test for.
    /// </summary>
    private static XElement? Find(CheckedContent content, string template) => content.Things.FirstOrDefault(thing => thing.Key == template).Value;
}
