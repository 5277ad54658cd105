namespace TavinWendle;

/// <summary>The black knight on his tower beside the board.</summary>
public class BlackKnightView : Component, IBlackKnightView
{
    private const float RightHalf = 320;
    private const string PlaceOfKnight = "KnightWrapper";

    [Required, Doc("The tower; has an animator and a place for the knight.")]
    public SceneObject TowerPrefab { get; set; } = null!;

    [Required, Doc("The knight; has an animator.")]
    public SceneObject KnightPrefab { get; set; } = null!;

    [Required, Doc("Both stand on it.")]
    public SceneObject Root { get; set; } = null!;

    public Animator? TowerAnimator { get; private set; }
    public Animator? KnightAnimator { get; private set; }

    public void Shoot(int count)
    {
        KnightAnimator?.SetTrigger("Shot");
        KnightAnimator?.Set("ShootsRemaining", count);
    }

    public void Damage() => TowerAnimator?.SetTrigger("Damage");

    public void GetAngry() => KnightAnimator?.SetTrigger("Angry");

    public void ShowStage(int stage) => TowerAnimator?.SetTrigger($"Stage{stage}");

    public void Ruin() => TowerAnimator?.SetTrigger("Ruin");

    protected override void OnStarted()
    {
        SceneObject tower = TowerPrefab.Copy(Root);
        TowerAnimator = tower.Find<Animator>();
        KnightAnimator = KnightPrefab.Copy(tower.Find(PlaceOfKnight)).Find<Animator>();
        bool isOnTheRight = Root.Parent?.LocalPosition.X > RightHalf || Host.LocalPosition.X > RightHalf;
        Root.Scale = new Vector3(isOnTheRight ? -1 : 1, 1, 1);
    }
}
