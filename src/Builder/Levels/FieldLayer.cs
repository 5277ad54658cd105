using System.Globalization;

namespace TavinWendle.Builder.Levels;

/// <summary>Lays the field of a planned level: a shape, one or two openings, then what the recipe puts in the way.</summary>
internal sealed class FieldLayer(IReadOnlyList<Shape> shapes, IReadOnlyList<Opening> openings, FieldMemory memory)
{
    private const int DraftsOfOneShape = 12;
    private const int MostShapes = 40;
    private const int PartsOfSmallSite = 7;
    private const int PartsOfLargeSite = 10;
    private const string Building = "33";
    private const int PiecesOfPromise = 2;

    /// <summary>A field that was not laid before and is not too much like another one. Each turn begins with other numbers.</summary>
    public LevelDraft? Lay(PlannedLevel plan, int turn, int ease)
    {
        string[] parts = plan.Recipe.Split('+');
        Recipe recipe = Recipes.Find(parts[0] != Building ? parts[0] : parts.Length > 1 ? parts[1] : "03");
        SubtractiveGenerator chance = new(Hash(plan.Name) + (turn * 7919));
        foreach (Shape shape in ChooseShapes(plan, recipe, turn))
        {
            for (int draft = 0; draft < DraftsOfOneShape; draft++)
            {
                Shape ground = chance.Next(0, 2) == 0 ? shape : shape.Mirrored();
                Field field = new(recipe.HasSite ? ground.WithSite() : ground, chance);
                LevelDraft level = new(plan, field, chance);
                if (TryFill(level, recipe, turn, ease) && !memory.IsTooLike(field, plan.Index))
                {
                    return level;
                }
            }
        }
        return null;
    }

    /// <summary>Stays the same for ever, so that a level laid anew comes out as before.</summary>
    private static int Hash(string text) => text.Aggregate(17, static (hash, letter) => unchecked((hash * 31) + letter) & 0xFFFFFF);

    /// <summary>The least used ones first; every other time those that go with what the level pays.</summary>
    private List<Shape> ChooseShapes(PlannedLevel plan, Recipe recipe, int turn)
    {
        List<Shape> fitting = [.. shapes.Where(shape => plan.Shape.Length > 0 ? shape.Name == plan.Shape : shape.Suits(recipe.Ground, plan.Width, plan.Height) && shape.Belongs(plan.World))];
        bool prefersReward = (plan.Index + turn) % 2 == 0;
        string[] rewards = [.. plan.Reward.Split(' ').Select(static price => price.Split(':')[0])];
        return [.. fitting
            .OrderBy(shape => memory.IsUsedNear(shape, plan.Index))
            .ThenByDescending(shape => prefersReward && shape.Rewards.Any(rewards.Contains))
            .ThenBy(memory.CountUses)
            .ThenBy(shape => Hash(shape.Name + plan.Name))
            .Skip(fitting.Count > 0 ? turn % fitting.Count : 0)
            .Take(MostShapes)];
    }

    private bool TryFill(LevelDraft level, Recipe recipe, int turn, int ease)
    {
        (level.First, level.Weights, string goals, string standing) = level.Plan.IsLarge
            ? (recipe.First.Large, recipe.Weights.Large, recipe.Goals.Large, recipe.Standing.Large)
            : (recipe.First.Small, recipe.Weights.Small, recipe.Goals.Small, recipe.Standing.Small);
        (level.HasGiftBoxes, level.FilledPercent) = (recipe.HasGiftBoxes, recipe.FilledPercent);
        bool isOnRoad = level.Plan.Story > 0 && level.Plan.Building.Length == 0;
        level.Goals = [.. (isOnRoad ? RoadGoals.Choose(goals, level.Plan, turn) : goals).Split(' ').Select(goal => ReadGoal(goal, ease))];
        if (recipe.Prepare?.Invoke(level) == false)
        {
            return false;
        }
        string[] tall = standing.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        foreach ((CellPoint cell, string piece) in level.Field.FindPlaces(tall.Length, static _ => 0).Zip(tall))
        {
            level.Field.Put(cell, piece);
        }
        bool hasPromise = tall.Length == 0 && TryPromise(level);
        PutOpenings(level, recipe, recipe.MostPieces - (hasPromise ? PiecesOfPromise : 0));
        level.Remark += hasPromise ? " Two big ones wait for a third." : "";
        return recipe.Finish?.Invoke(level) != false && TryMakeSite(level, ease) && IsGood(level);
    }

    /// <summary>Two pieces that only the second half brings together, so that there is something to look forward to.</summary>
    private bool TryPromise(LevelDraft level)
    {
        bool isForHouse = level.Goals.Exists(static goal => goal.Name == "Build_A5");
        if (!isForHouse && TallestAllowed(level) < 3)
        {
            return false;
        }
        // A large level that builds nothing lasts until they meet.
        bool isLong = level.Plan.IsLarge && !level.Goals.Exists(static goal => goal.Name.StartsWith("Build_", StringComparison.Ordinal));
        char big = isForHouse || isLong ? '4' : '3';
        char free = Opening.MustStayFree;
        // Side by side: most people would fill a gap between them.
        char[,] cells = level.Chance.Next(0, 2) == 0 ? new[,] { { big, big, free } } : new[,] { { big, big }, { free, Opening.Whatever } };
        return level.Field.TryPut(new Opening("promise", "", cells), PiecesOfPromise);
    }

    private void PutOpenings(LevelDraft level, Recipe recipe, int most)
    {
        int room = Math.Min(most, (int)(level.Field.Cells.Count(level.Field.IsEmpty) * 0.4));
        int tallest = TallestAllowed(level);
        List<string> remarks = [];
        for (int count = 0; count < 3 && room > 1; count++)
        {
            Opening[] fitting = [.. openings.Where(opening => opening.Pieces <= room && opening.Tallest <= tallest)];
            if (fitting.Length == 0)
            {
                break;
            }
            // The larger half is more fun.
            Opening opening = fitting[Math.Min(level.Chance.Next(0, fitting.Length), level.Chance.Next(0, fitting.Length))];
            int before = CountPieces(level.Field);
            if (level.Field.TryPut(opening, room))
            {
                room -= CountPieces(level.Field) - before;
                remarks.Add(opening.Remark);
            }
        }
        string remark = remarks.FirstOrDefault() ?? recipe.Name + ".";
        level.Remark = $"{char.ToUpperInvariant(level.Field.Shape.Name[0])}{level.Field.Shape.Name[1..]}. {remark}";
    }

    private static int CountPieces(Field field) => field.Cells.Count(cell => Field.IsPlain(field[cell]));

    /// <summary>An opening must not win the level with its first drop.</summary>
    private static int TallestAllowed(LevelDraft level)
    {
        (string name, int count) = level.Goals.OrderByDescending(static goal => goal.Name, StringComparer.Ordinal).First();
        if (name == "Score" && level.Goals.Count > 1)
        {
            (name, count) = level.Goals.Find(static goal => goal.Name != "Score");
        }
        bool isBuilt = name.StartsWith("Build_A", StringComparison.Ordinal);
        return !isBuilt || count > 1 || level.Goals.Exists(goal => goal.Name != name && goal.Name != "Score") ? 3 : int.Parse(name[^1..], CultureInfo.InvariantCulture) - 2;
    }

    private static (string Name, int Count) ReadGoal(string goal, int ease)
    {
        string[] parts = goal.Split('=');
        int count = int.Parse(parts[1], CultureInfo.InvariantCulture);
        if (parts[0].StartsWith("DestroySoul", StringComparison.Ordinal) || parts[0].EndsWith("TimeBomb", StringComparison.Ordinal))
        {
            // So many lie there.
            return (parts[0], count);
        }
        int step = count >= 100 ? 200 : 1;
        return (parts[0], Math.Max(step, count + (ease * step)));
    }

    /// <summary>The parts of the building lie on pieces.</summary>
    private static bool TryMakeSite(LevelDraft level, int ease)
    {
        if (level.Plan.Building.Split('/') is not [string building, string part])
        {
            return true;
        }
        int count = (level.Plan.IsLarge ? PartsOfLargeSite : PartsOfSmallSite) + ease;
        level.Building = $"Collect_{part}=\"{count}\" Build_{building}=\"1\"";
        level.Goals = [];
        return Obstacles.Cargo(level, part, count + 1);
    }

    private static bool IsGood(LevelDraft level)
    {
        Field field = level.Field;
        int free = field.Cells.Count(cell => field[cell] == Field.Free);
        return field.IsAtRest() && free * 2 >= field.Cells.Count();
    }
}
