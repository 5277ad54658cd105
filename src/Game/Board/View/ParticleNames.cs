namespace TavinWendle;

/// <summary>The particle effects of the board: paths of their templates, under which they are played.</summary>
public static class ParticleNames
{
    public const string Absorb = "Common/Particles/absorb";
    public const string ExplosionLight = "Common/Particles/cellExplosionLight";
    public const string Light = "Common/Particles/light";
    public const string LightSuper = "Common/Particles/lightSuper";
    public const string PieceEstab = "Common/Particles/pieceEstab2";
    public const string AbsorbScore = "Common/Particles/absorbScore";
    public const string FlareBall = "Common/Particles/flareBall";
    public const string FlareBallExplosion = "Common/Particles/flareBallExplosion";
    public const string StarsAmazing = "Common/Particles/stars_amazing";
    public const string PieceEstablish = "Common/Particles/pieceEstablish";
    public const string GemActive = "Common/Particles/gem_active";
    public const string ThunderActive = "Common/Particles/thunder_active";
    public const string Rune = "Common/Particles/Rune";
    public const string Flash = "Common/Particles/flash_without_confetti_2";
    public const string BigFlash = "Common/Particles/flash_without_confetti";
    public const string E2DestructionEffect = "Common/Particles/E2DestructionEffect";
    public const string E2DestructionEffectLastStage = "Common/Particles/E2DestructionEffectLastStage";
    public const string E3DestructionEffect = "Common/Particles/E3DestructionEffect";
    public const string SproutGrownEffect = "Common/Particles/SproutGrownEffect";
    public const string ComplexPieceBoxOpenEffect = "Common/Particles/ComplexPieceBoxOpenEffect";
    public const string BoosterUpgrade = "Common/Particles/BoosterUpgrade";
    public const string BoosterClone = "Common/Particles/BoosterClone";
    public const string FlareBallBlizzard = "Common/Particles/flareBallBlizzard";

    /// <summary>In the order in which a level prepares them.</summary>
    public static IReadOnlyList<string> All { get; } =
    [
        Absorb, ExplosionLight, Light, LightSuper, PieceEstab, AbsorbScore, FlareBall, FlareBallExplosion, StarsAmazing,
        PieceEstablish, GemActive, ThunderActive, Rune, Flash, BigFlash, E2DestructionEffect, E2DestructionEffectLastStage,
        E3DestructionEffect, SproutGrownEffect, ComplexPieceBoxOpenEffect, BoosterUpgrade, BoosterClone, FlareBallBlizzard,
    ];
}
