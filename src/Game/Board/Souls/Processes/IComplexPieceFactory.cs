namespace TavinWendle;

public enum ComplexPieceSpawnCustomParam
{
    SpawnedFromBox = 1,
}

/// <summary>Turns a dropped recipe into pieces and souls on the cell.</summary>
public interface IComplexPieceFactory
{
    void Spawn(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams);
}
