/*
 * Shows an ice block, its remaining strength and the reward inside, a dummy piece that it gets
 * from the board renderer. Init sets the bar, then the reward, then its look, since UpdateView
 * works on the piece that InitRewardPiece has made. This view holds the reward and gives it back
 * when it is replaced or the view is disabled. InitDummyPiece shows full ice without a reward.
 */
namespace TavinWendle;

/// <summary>An ice block with something inside.</summary>
public sealed class IceBlockerBonusedSoulPiece : SoulController, IPiecePreview, IBlockerSoulPiece, IDummyPiece
{
    private const int HitsLeftWhenFrozen = 3;
    private const float SizeOfBooster = 0.7f;
    private const float SizeOfPiece = 0.85f;
    private const float FullStrength = 4;

    private static readonly Look[] s_usualLooks = [Look.Plain];

    private Piece? m_rewardPiece;

    [Required, Doc("What is inside stands on it.")]
    public SceneObject RewardItemAnchor { get; set; } = null!;

    [Required, Doc("How much of it is still there.")]
    public BlockerStagedProgressBar DurabilityProgressBar { get; set; } = null!;

    [Doc("Glitters around it.")]
    public ParticleSystem? StaticEffect { get; set; }

    public override void Init(Piece piece)
    {
        base.Init(piece);
        if (GetCurrentSoul<IceBlockerBonusedSoul>() is { } ice)
        {
            // Measured against GlobalMaxLevel, so a weaker block starts at a lower picture: 2
            // levels left of 4 with four pictures is stage (int)(-1 + 4 * 0.5) = 1, the second.
            DurabilityProgressBar.Init(ice.MaxLevel - ice.CurrentLevel, ice.GlobalMaxLevel);
            InitRewardPiece(ice);
            UpdateView();
        }
    }

    public void InitRewardPiece(IceBlockerBonusedSoul soul)
    {
        RewardItemAnchor.Active = true;
        RemoveReward();
        // Without a cell the block stays empty.
        if (soul.Entity.DefaultPoint is not CellPoint cell)
        {
            return;
        }
        m_rewardPiece = GameManager.Instance.GameBoardRenderer.AddDummyPieceToBoard(cell, soul.RewardItem, false, 0);
        SceneObject reward = m_rewardPiece.Host;
        reward.SetParent(RewardItemAnchor, keepPlace: false);
        reward.LocalPosition = Vector3.Zero;
        reward.Scale = Vector3.One;
        reward.Rotation = Vector3.Zero;
        RewardItemAnchor.Scale = new Vector3(BoostersUtils.IsBooster(soul.RewardItem) ? SizeOfBooster : SizeOfPiece);
    }

    public void UpdateView()
    {
        if (m_rewardPiece.Exists() && GetCurrentSoul<IceBlockerBonusedSoul>() is { } ice && !BoostersUtils.IsBooster(m_rewardPiece.CurrentType))
        {
            // With 3 left the reward still looks usual; the frozen look starts at 2. Boosters are
            // left out of both.
            bool isFrozen = ice.MaxLevel - ice.CurrentLevel < HitsLeftWhenFrozen;
            if (isFrozen)
            {
                m_rewardPiece.SpriteRendererGroup.SetCustomMaterial(Look.Frozen, s_usualLooks);
            }
            else
            {
                m_rewardPiece.SpriteRendererGroup.ResetCustomMaterials();
            }
        }
    }

    /// <summary>The last ice goes, and what was inside is as large as any other piece.</summary>
    public void ShowMolten()
    {
        if (this.Exists())
        {
            // Zero gives stage -1, so the picture still shown fades away.
            DurabilityProgressBar.UpdateProgress(0, FullStrength);
        }
    }

    public void EnablePreviewMode() => StaticEffect?.Host.Active = false;

    public void InitDummyPiece()
    {
        base.Init(GetComponent<Piece>()!);
        RewardItemAnchor.Active = false;
        DurabilityProgressBar.Init(FullStrength, FullStrength);
    }

    protected override void OnDisabled() => RemoveReward();

    private void RemoveReward()
    {
        BoardTimeline.GiveBack(m_rewardPiece);
        // Cleared so that a second call does not give the same piece back again.
        m_rewardPiece = null;
    }
}
