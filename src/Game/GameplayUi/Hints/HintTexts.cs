namespace TavinWendle;

/// <summary>The words and pictures of the hints that are no chains.</summary>
internal static class HintTexts
{
    private const string Prefix = "specialHints.";

    /// <summary>Such a piece grows into nothing; it does something.</summary>
    public static bool IsSpecialPiece(PieceType type) =>
        BoostersUtils.IsBooster(type) || Piece.IsPieceIsComplex(type)
        || type is PieceType.Obstacle or PieceType.E1 or PieceType.Ash or PieceType.TimeBomb
        || PieceFactory.Instance.GetPieceAsPiece(type)?.IsObstacle == true;

    public static bool HasDescription(PieceType type) => Localizator.Instance.IsKeyExists($"{Prefix}{type}");

    public static string GetDescription(PieceType type)
    {
        string key = $"{Prefix}{type}{(type == PieceType.Saw && AreObstaclesUnknown() ? ".Alternative" : "")}";
        if (Localizator.Instance.IsKeyExists(key))
        {
            return Translate(key);
        }
        return Translate(PieceFactory.Instance.GetPieceAsPiece(type)?.GetHintId() ?? key);
    }

    public static string GetDescription(string hintId) => Translate($"{Prefix}{hintId}");

    /// <summary>What the booster needs on its cell, and how to get rid of it otherwise. What it does is said by the strip at the same time.</summary>
    public static string GetRefusal(PieceType booster, string? wayOut)
    {
        string own = $"{Prefix}{booster}.Refused";
        string needs = Translate(Localizator.Instance.IsKeyExists(own) ? own : $"{Prefix}Refused");
        return wayOut is null ? needs : $"{needs}\n{GetDescription(wayOut)}";
    }

    /// <summary>What counts for a goal. Some goals have words of their own, the others those of their kind.</summary>
    public static string GetDescription(Mission goal)
    {
        if (goal.NamePart(1) == nameof(PieceType.TimeBomb))
        {
            return GetDescription(PieceType.TimeBomb);
        }
        string own = $"goalHints.{goal.MissionType}_{goal.NamePart(1)}";
        string words = Translate(Localizator.Instance.IsKeyExists(own) ? own : $"goalHints.{goal.MissionType}");
        return goal.MissionType == MissionName.DestroyPiece ? words.Replace("{0}", GetName(goal.NamePart(1))) : words;
    }

    /// <summary>What several of these pieces are called in the present land.</summary>
    private static string GetName(string? piece)
    {
        string[] names = [$"pieceNames.{LevelsController.Instance.CurrentWorldName}_{piece}", $"pieceNames.{piece}"];
        return Translate(Array.Find(names, Localizator.Instance.IsKeyExists) ?? "pieceNames.Any");
    }

    public static string GetTexture(PieceType type) => type switch
    {
        PieceType.Helicopter => "Pieces/DivazaZuza/hand",
        PieceType.E1 => "Pieces/Chest/chest_opened",
        PieceType.FA => "Pieces/Cloud",
        PieceType.SW => "Pieces/Swamp",
        PieceType.BX => "Pieces/IconBX",
        _ => Piece.GetTextureOfType(type),
    };

    /// <summary>The saw is explained without obstacles until the player has met one.</summary>
    private static bool AreObstaclesUnknown()
    {
        ScenesManager scenes = ScenesManager.Instance;
        LevelsControllerEngine levels = LevelsController.Instance;
        return scenes.CurrentScene != Scenes.Unknown && scenes.GetCurrentMapScene() == Scenes.MapEngland
            && levels.Levels.ContainsKey(OpeningLevels.FirstWithObstacles) && !levels.IsStageUnlocked(OpeningLevels.FirstWithObstacles, 1);
    }
}
