/*
 * Fills the places below an object with copies of cub templates, at once or one by one in a puff,
 * and empties them again. LittleBearData serves both sides: a place names the look it wants, a
 * template the look it has, and Put matches them. Whether the cubs are there is read from the
 * places' children, so Create does nothing once a cub has been put down, until Clear.
 */
namespace TavinWendle;

public enum LittleBearType
{
    None = 0,
    Type1 = 1,
    Type2 = 2,
    Type3 = 3,
}

/// <summary>A place for a cub, or the cub that belongs there.</summary>
public sealed class LittleBearData : Component
{
    [Doc("Which of the three looks.")]
    public LittleBearType BearType { get; set; }
}

/// <summary>Five places at which the cubs can be. They are there together or not at all.</summary>
public sealed class LittleBears : Component
{
    private const float Between = 0.6f;
    private const float AfterBlast = 0.3f;
    private const float BlastSeconds = 2;

    [Required, Doc("Templates of the cubs, one of each look.")]
    public List<SceneObject> Cubs { get; set; } = [];

    [Required, Doc("Template of the puff in which a cub arrives.")]
    public SceneObject BlastPrefab { get; set; } = null!;

    /// <summary>
    /// Only direct children are places. The copied cubs carry LittleBearData too and would
    /// otherwise count as places themselves.
    /// </summary>
    private IReadOnlyList<LittleBearData> Places => Host.FindAll<LittleBearData>().Where(one => one.Host.Parent == Host).ToList();

    public void Create(bool animated)
    {
        if (Places.Any(static place => place.Host.ChildCount > 0))
        {
            return;
        }
        if (animated)
        {
            Perform(Arrive());
            return;
        }
        foreach (LittleBearData place in Places)
        {
            Put(place);
        }
    }

    public void Clear()
    {
        // The array fixes the list before the first cub is destroyed, so the loop doesn't run over
        // a changing collection.
        foreach (SceneObject cub in Places.SelectMany(static place => place.Host.Children).ToArray())
        {
            cub.Destroy();
        }
    }

    private IEnumerable<Wait> Arrive()
    {
        foreach (LittleBearData place in Places)
        {
            MapController.ParticleEffectAtPos(BlastPrefab, place.Host.Position, BlastSeconds);
            GameSoundManager.PlayCharAppearEffect();
            yield return Wait.Seconds(AfterBlast);
            Put(place);
            // Each place takes 0.6 seconds, 0.3 before the cub and 0.3 after it, so five take 3.
            yield return Wait.Seconds(Between - AfterBlast);
        }
    }

    /// <summary>
    /// A place whose look has no template stays empty, without an error.
    /// </summary>
    private void Put(LittleBearData place) =>
        Cubs.Find(cub => cub.GetComponent<LittleBearData>()?.BearType == place.BearType)?.Copy(place.Host);
}
