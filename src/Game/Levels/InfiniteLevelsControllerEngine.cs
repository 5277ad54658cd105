namespace TavinWendle;

/// <summary>The levels of the special events.</summary>
public sealed class InfiniteLevelsControllerEngine : LevelsControllerEngine
{
    public override string CurrentWorldName => nameof(Scenes.Infinite);
    public override string GetFirstLevelIndex => "w0-0";
    public override string GetLastLevelIndex => "w0-10";

    public override bool IsPieceOverridden(PieceType pieceType) =>
        pieceType is PieceType.A6 or PieceType.A7 or PieceType.A8 or PieceType.A9 or PieceType.A10;

    protected override List<LevelDefComparable> LoadMainLine() => MainLine("w0-", 0, 10, withOneStage: [.. Enumerable.Range(0, 11)]);
}
