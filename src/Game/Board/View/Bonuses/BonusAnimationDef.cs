namespace TavinWendle;

/// <summary>The arc in which a prize jumps out of its cell.</summary>
public record struct BonusAnimationDef(Vector3 pos, float jumpDuration, Vector2 jumpFinalPos);
