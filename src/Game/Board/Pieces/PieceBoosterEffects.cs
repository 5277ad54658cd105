namespace TavinWendle;

/// <summary>A booster with an effect around it, which small pictures of a board leave out.</summary>
public abstract class PieceWithEffect : Component, IPiecePreview
{
    [Required, Doc("Holds the effect.")]
    public SceneObject EffectRoot { get; set; } = null!;

    public void EnablePreviewMode() => EffectRoot.Active = false;
}

public sealed class PieceBoosterClonePiece : PieceWithEffect;

public sealed class PieceBoosterLevelUp : PieceWithEffect;

public sealed class PieceCrystal : PieceWithEffect;

public sealed class PieceSaw : PieceWithEffect;
