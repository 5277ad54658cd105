namespace TavinWendle;

/// <summary>A small field lies in a clearing: shrubs and stones of the land grow around it.</summary>
public sealed class SmallFieldScenery : Component
{
    private const float WidthOfPicture = 150;

    // Half the room that the largest field takes, and how much of it is the frame of a field.
    private static readonly Vector2 s_room = new(285, 300);
    private static readonly Vector2 s_frame = new(22, 22);

    /// <summary>Along a side, so that no two neighbours look alike: how far each shrub steps aside, and its size.</summary>
    private static readonly (float Aside, float Size)[] s_growth = [(0, 1), (16, 0.62f), (-11, 0.9f), (8, 0.7f), (-5, 1.1f)];

    private int m_count;

    [Required, Doc("Is copied for each of them.")]
    public SceneObject Shrub { get; set; } = null!;

    /// <summary>What a level builds beside its field needs the room for itself.</summary>
    public void Init(GameBoard board, string land)
    {
        LevelConfig level = board.Level.LevelConfig;
        if (level.GameBoardBuildingDef is not null || level.SpecialEventDef is not null)
        {
            return;
        }
        Vector2 field = (board.Settings.SizeOfOneCell * new Vector2(board.Settings.FieldWidth, board.Settings.FieldHeight) / 2) + s_frame;
        Vector2 free = s_room - field;
        Plant(land, free.Y, along => new Vector2(along, field.Y + (free.Y / 2)), s_room.X);
        Plant(land, free.X, along => new Vector2(field.X + (free.X / 2), along), free.Y < WidthOfPicture / 3 ? s_room.Y : field.Y - (free.X / 4));
    }

    /// <summary>Two opposite sides of the field. Without room for half a shrub nothing grows there.</summary>
    private void Plant(string land, float room, Func<float, Vector2> place, float halfLength)
    {
        float size = Math.Min(1, room / (WidthOfPicture * 0.7f));
        if (size < 0.5f)
        {
            return;
        }
        int count = (int)MathF.Round(2 * halfLength / (WidthOfPicture * size * 0.86f));
        for (int i = 0; i < count; i++)
        {
            float along = halfLength * (((2 * i) + 1f) / count - 1);
            for (int side = -1; side <= 1; side += 2)
            {
                (float aside, float growth) = s_growth[m_count * 3 % s_growth.Length];
                Vector2 point = (place(along) * side) + new Vector2(aside, -aside);
                Shrubs.Plant(Shrub, land, point, new Vector2(m_count % 2 == 0 ? size * growth : -size * growth, size * growth));
                m_count++;
            }
        }
    }
}
