/*
 * Plays a prize's idle and hide clips and shifts the draw order of its pictures to match.
 * OnCreated notes the order of each picture under the host, even inactive ones; AnimateHide lifts
 * them by 100 and AnimateIdle puts them back. Create returns to idle and to full size.
 */
namespace TavinWendle;

/// <summary>A prize on a cell.</summary>
public class FieldRewardBoardEntityView : GameBoardEntityView
{
    public const string IdleAnimation = "FieldRewardIdle";
    public const string HideAnimation = "FieldRewardHide";

    private const int OrderAboveBoard = 100;

    private readonly Dictionary<SpriteRenderer, int> m_sprites = [];

    [Doc("Has the two clips.")]
    public ClipPlayer? Animation { get; set; }

    public override void Create(PieceSoul soul)
    {
        AnimateIdle();
        Host.Scale = Vector3.One;
    }

    public void AnimateIdle()
    {
        Animation?.Play(IdleAnimation, loop: true);
        SetLayerOrder(0);
    }

    public void AnimateHide()
    {
        Animation?.Play(HideAnimation);
        SetLayerOrder(OrderAboveBoard);
    }

    /// <summary>Lifts all its pictures by so much.</summary>
    public void SetLayerOrder(int order)
    {
        foreach ((SpriteRenderer sprite, int own) in m_sprites)
        {
            // Counts from the noted order, so calls do not add up: 3 becomes 103, then 3 again.
            sprite.Order = own + order;
        }
    }

    protected override void OnCreated()
    {
        foreach (SpriteRenderer sprite in Host.FindAll<SpriteRenderer>(inactive: true))
        {
            m_sprites.Add(sprite, sprite.Order);
        }
    }
}
