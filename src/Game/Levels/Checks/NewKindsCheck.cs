using System.Xml.Linq;

namespace TavinWendle;

/// <summary>Whoever adds a kind of goal or of obstacle hears what it still needs to be seen and understood.</summary>
public sealed class NewKindsCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        if (Find(content, "GoalWidget") is { } goals)
        {
            foreach (string card in Enum.GetValues<MissionName>().Select(GamePlayTopPanel.CardOf).OfType<string>()
                .Select(static path => path.Split('/')[^1]).Where(card => content.Library.Template(card) is null))
            {
                content.Fault(goals, $"a kind of goal has no card \"{card}\"");
            }
            MissionBehaviourBuilder builder = new();
            foreach (MissionName kind in Enum.GetValues<MissionName>().Where(static kind => GamePlayTopPanel.CardOf(kind) is not null))
            {
                Mission goal = new($"{kind}", 0, 1, MissionTargetOperator.GreaterOrEqual, MissionTargetAction.Success, []);
                if (builder.Create(goal, GameManager.Instance.MissionController) is null)
                {
                    content.Fault(goals, $"nothing counts the goal {kind}; write its class into MissionBehaviourBuilder.cs");
                }
            }
        }
        if (Find(content, "ObstacleBase") is { } obstacles)
        {
            foreach (PieceBlockerSoul soul in typeof(PieceBlockerSoul).Assembly.GetTypes()
                .Where(static type => type.IsSubclassOf(typeof(PieceBlockerSoul)) && !type.IsAbstract).Select(static type => (PieceBlockerSoul)Activator.CreateInstance(type)!))
            {
                CheckObstacle(content, obstacles, soul);
            }
        }
    }

    private static void CheckObstacle(CheckedContent content, XElement obstacles, PieceBlockerSoul soul)
    {
        string name = soul.GetType().Name;
        if (content.Library.Template($"vaza_{soul.StandsOn}")?.GetComponent<Piece>() is { IsObstacle: false })
        {
            content.Fault(obstacles, $"{name} stands on \"vaza_{soul.StandsOn}\", which shows no obstacle; write <WallBlockerSoulPiece/> into it");
        }
        if (content.Library.FindSprite($"icon_{soul.EntityType}") is null)
        {
            content.Fault(obstacles, $"{name} needs a picture \"icon_{soul.EntityType}\" for goals that count it");
        }
        if (!content.HasText($"specialHints.{soul.StandsOn}"))
        {
            content.Fault(obstacles, $"{name} needs a text \"specialHints.{soul.StandsOn}\" for whoever taps it");
        }
    }

    private static XElement? Find(CheckedContent content, string template) => content.Things.FirstOrDefault(thing => thing.Key == template).Value;
}
