/*
 * Shows a locked rectangle of cells: dark ground, crossed chains, a lock and a goal. Create
 * registers the goal's view and lets ProcessViewPositions place everything; Remove takes the
 * goal's view out again. AnimateHit and AnimateUnlock return at once with the seconds to wait
 * while their tweens run on. Both use this view as tween id, so the later call stops what the
 * earlier one has left.
 */
namespace TavinWendle;

/// <summary>Cells under chains, with a lock and the goal that opens it.</summary>
public class ChainsGameBoardEntityView : GameBoardEntityView, IPiecePreview
{
    private const string Rattle = "6_chain_1";

    // Its ends lie on the frame: a longer one would leave an upright window.
    private const float LengthOfLongest = 0.36f;

    [Doc("Shows the goal.")]
    public MissionView? MissionView { get; set; }

    private readonly List<SpriteRenderer> m_ground = [];

    [Required, Doc("The dark ground of one cell.")]
    public SpriteRenderer BackView { get; set; } = null!;

    [Required, Doc("Carries the lock.")]
    public SceneObject LockViewRoot { get; set; } = null!;

    [Required, Doc("The lock; has the trigger Unlock.")]
    public Animator LockView { get; set; } = null!;

    [Required, Doc("Carries the goal.")]
    public SceneObject MissionViewRoot { get; set; } = null!;

    [Required, Doc("Fades with the goal.")]
    public CanvasGroup MissionBackView { get; set; } = null!;

    [Required, Doc("The chains.")]
    public ChainViewController ChainInstance { get; set; } = null!;

    [Required, Doc("Splinters when they fall.")]
    public SceneObject DestroyEffectRoot { get; set; } = null!;

    [Doc("Seconds until they have fallen.")]
    public float AnimationUnlockTime { get; set; } = 2.7f;

    private static MissionsGameBoardRenderer Goals => GameManager.Instance.GameBoardRenderer.MissionsGameBoardRenderer;

    public override void Create(PieceSoul soul)
    {
        ChainMasterSoul master = (ChainMasterSoul)soul;
        if (MissionView is not null && master.TargetMission is { } goal)
        {
            Goals.RegisterMissionView(goal, MissionView);
        }
        // AnimateUnlock fades this out and switches the splinters on, so both are put back for a
        // view that is used again.
        MissionBackView.Alpha = 1;
        DestroyEffectRoot.Active = false;
        ProcessViewPositions(master);
    }

    public override void Remove(PieceSoul soul)
    {
        if (MissionView is not null && ((ChainMasterSoul)soul).TargetMission is { } goal)
        {
            Goals.UnRegisterMissionView(goal);
        }
    }

    public virtual void EnablePreviewMode() => MissionBackView.Host.Active = false;

    public virtual float AnimateUnlock()
    {
        Tweens.Kill(this);
        Tweens.Sequence(this)
            .Then(() => LockView.SetTrigger("Unlock"))
            .With(MissionBackView.FadeTo(0, 1))
            .Delay(0.2f)
            .Then(() =>
            {
                if (this.Exists())
                {
                    DestroyEffectRoot.Active = true;
                    ChainInstance.Destroy(0.2f);
                    GameSoundManager.PlaySoundLimit(Rattle);
                }
            })
            .Then(() => m_ground.ForEach(static cell => cell.FadeTo(0, 1)));
        // This is the set value, not the sum of the steps above, so longer steps need a larger
        // AnimationUnlockTime.
        return AnimationUnlockTime;
    }

    public virtual float AnimateHit(float delay)
    {
        Tweens.Kill(this);
        Tweens.After(delay, () =>
        {
            if (this.Exists())
            {
                ChainInstance.Hit();
                GameSoundManager.PlaySoundLimit(Rattle);
            }
        }).Id(this);
        // Counts from the call: a delay of 0.5 returns 1.5.
        return delay + 1;
    }

    public virtual void ProcessViewPositions(ChainMasterSoul chainMasterSoul)
    {
        // Without a first corner nothing is laid, and the old ground stays too.
        if (chainMasterSoul.FromPoint is not { } from)
        {
            return;
        }
        // Steps between the corners, not cells: x from 2 to 4 gives 2, though three cells are
        // covered. That is why Init gets one more.
        int width = chainMasterSoul.ToPoint.x - from.x;
        int height = chainMasterSoul.ToPoint.y - from.y;
        Vector2 cell = GameManager.Instance.GameBoard.Settings.SizeOfOneCell;
        ChainInstance.IsDoubleChain = true;
        ChainInstance.ResetAnimator();
        // The height goes in as sizeX and the width as sizeY: 3 cells wide and 5 high is Init(5,
        // 3).
        ChainInstance.Init(height + 1, width + 1, cell.X, cell.Y, LengthOfLongest, 2);

        // The origin is the first cell, so the steps, not the count of cells, give the middle: 2
        // steps put it one cell away.
        Vector2 middle = new Vector2(width, height) * cell / 2;
        foreach (SceneObject thing in (SceneObject[])[DestroyEffectRoot, MissionViewRoot, LockViewRoot])
        {
            thing.LocalPosition = new Vector3(middle, thing.LocalPosition.Z);
        }
        DarkenCells(from, chainMasterSoul.ToPoint, cell);
    }

    /// <summary>Only cells are dark, neither the frame nor what lies beyond it.</summary>
    private void DarkenCells(CellPoint from, CellPoint to, Vector2 size)
    {
        // Old copies go first, so a repeated call does not lay the ground twice.
        m_ground.ForEach(static cell => cell.Host.Destroy());
        m_ground.Clear();
        // BackView is just the pattern for the copies and stays hidden.
        BackView.Host.Active = false;
        PieceType[,] matrix = GameManager.Instance.GameBoard.LogicMatrix;
        // Both corners are included. If from lies beyond to on either axis, no cell gets dark.
        for (int y = from.y; y <= to.y; y++)
        {
            for (int x = from.x; x <= to.x; x++)
            {
                if (matrix[x, y] != PieceType.Wall)
                {
                    SceneObject cell = BackView.Host.Copy(BackView.Host.Parent);
                    // Counted from the first corner: with from at (2, 1), the cell (4, 2) lies two
                    // cells along x and one along y.
                    cell.LocalPosition = new Vector3(new Vector2(x - from.x, y - from.y) * size, BackView.Host.LocalPosition.Z);
                    cell.Active = true;
                    m_ground.Add(cell.GetComponent<SpriteRenderer>()!);
                }
            }
        }
    }
}
