namespace TavinWendle;

// Makes the hints and shows one at a time.
public sealed partial class HintsScript
{
    private const int LongestChain = 4;

    private const float SecondsBeforeShow = 0.08f;
    private const float SecondsBeforeHide = 0.01f;

    private const float ScoreBelowPiece = 25;
    private const float SizeOfPiece = 0.5f;
    private const float AboveScore = 5;
    private const float WidthOfPiece = 62;

    /// <summary>From one piece of a chain to the next: the piece, an arrow, and what lies between them.</summary>
    private const float StepOfChain = WidthOfPiece + 34 + (2 * OffsetBetweenObjects);

    private const float LargestPicture = 70;
    private const int OrderOfPictures = 4;

    private readonly Dictionary<string, HintsPanel> m_hintsCache = [];

    public void RemoveHints(bool forceHide, float delayHide)
    {
        if (AllowShowHint)
        {
            HideAllBut(null, forceHide, delayHide);
        }
    }

    private void HideAllBut(string? name, bool force, float delay)
    {
        foreach (HintsPanel panel in m_hintsCache.Values)
        {
            if (panel.Host.Active && panel.Host.Name != name)
            {
                panel.HidePanel(force, delay);
            }
        }
    }

    /// <summary>The piece, what three of it make, and so on.</summary>
    private void ShowChain(PieceType type, bool autoHide)
    {
        string name = NameOfChain(type);
        HintsPanel? last = m_hintsCache.Values.FirstOrDefault(panel => panel.IsInView && panel.Host.Name != name && panel.Chain.Count > 0);
        if (!ShowKnown(name, autoHide))
        {
            MakeChain(type, name, autoHide);
        }
        if (last is not null && m_hintsCache[name] is { } now)
        {
            int on = last.Chain.IndexOf(type);
            now.MoveOn(StepOfChain * (on >= 0 ? on : -Math.Max(0, now.Chain.IndexOf(last.Chain[0]))));
        }
    }

    private static string NameOfChain(PieceType type) => $"HintsPanel_{type}";

    private void MakeChain(PieceType type, string name, bool autoHide)
    {
        SceneObject panel = Make("Hints/HintsPanel", name);
        List<(UiRect Place, Piece Piece)> pieces = [];
        List<(UiRect Place, SceneObject Score)> scores = [];
        List<UiRect> chain = [];
        for (PieceType next = type; next != PieceType.None && pieces.Count < LongestChain;)
        {
            if (pieces.Count > 0)
            {
                chain.Add(ResourcesManager.Instance.Load<SceneObject>("Hints/ArrowHints")!.Copy(panel).Rect!);
            }
            Piece piece = PieceFactory.Instance.GetPieceAsPiece(next)!;
            UiRect place = MakePiece(panel, next);
            pieces.Add((place, piece));
            chain.Add(place);
            if (piece.Score > 0)
            {
                SceneObject score = ResourcesManager.Instance.Load<SceneObject>("Hints/ScoreHint")!.Copy(panel);
                IText points = score.Find<IText>()!;
                points.Value = $"{piece.Score}";
                place.Size = place.Size with { X = MathF.Max(WidthOfPiece, points.PreferredSize.X) };
                scores.Add((place, score));
            }
            next = piece.NextType;
        }
        HintsPanel hint = panel.GetComponent<HintsPanel>()!;
        hint.Chain = [.. pieces.Select(static one => one.Piece.CurrentType)];
        hint.UpdateBackgroundSize(chain);
        CalculatePosition(chain);
        scores.ForEach(static one => one.Score.LocalPosition = one.Place.Host.LocalPosition - new Vector3(0, ScoreBelowPiece, 0));
        Show(name, panel, autoHide);
    }

    private void ShowSpecial(string name, bool autoHide, Func<string> text, Func<string> picture)
    {
        if (!AllowShowHint || ShowKnown(name, autoHide))
        {
            return;
        }
        SceneObject panel = Make("Hints/PanelSpecialHints", name);
        panel.Find<IText>()!.Value = text();
        SpriteLoader loader = panel.Find<SpriteLoader>()!;
        loader.TexturePath = picture();
        SpriteRenderer icon = loader.GetComponent<SpriteRenderer>()!;
        if (icon.Sprite is { } sprite)
        {
            icon.Host.Scale = new Vector3(LargestPicture / MathF.Max(sprite.Size.X, sprite.Size.Y));
            PutInMiddle(icon);
        }
        Show(name, panel, autoHide);
    }

    private SceneObject Make(string template, string name)
    {
        SceneObject panel = ResourcesManager.Instance.Load<SceneObject>(template)!.Copy(Host);
        panel.Name = name;
        return panel;
    }

    private bool ShowKnown(string name, bool autoHide)
    {
        Tweens.Kill(m_idOfMore);
        if (!m_hintsCache.TryGetValue(name, out HintsPanel? panel))
        {
            return false;
        }
        if (!panel.IsShowed || !panel.IsInView || panel.GetSpriteRenderers() is [{ Alpha: 0 }, ..])
        {
            panel.ShowPanel(autoHide, SecondsBeforeShow);
        }
        HideAllBut(name, force: false, SecondsBeforeHide);
        return true;
    }

    private void Show(string name, SceneObject panel, bool autoHide)
    {
        HintsPanel hint = panel.GetComponent<HintsPanel>()!;
        m_hintsCache.Add(name, hint);
        hint.Initialize();
        hint.ShowPanel(autoHide, SecondsBeforeShow);
        HideAllBut(name, force: true, SecondsBeforeHide);
    }

    private static UiRect MakePiece(SceneObject panel, PieceType type)
    {
        UiRect place = new SceneObject($"{type}", panel).Add<UiRect>();
        place.Size = new Vector2(WidthOfPiece);
        Piece view = PieceFactory.Instance.FastInstantiate(type, default, place.Host)!.GetComponent<Piece>()!;
        view.EnablePreviewMode();
        view.SetSortingOrder(OrderOfPictures);
        view.Host.Scale = new Vector3(SizeOfPiece);
        view.Host.LocalPosition = (view.GameBoardPositionOffset * SizeOfPiece) + new Vector3(0, AboveScore, 0);
        return place;
    }

    /// <summary>Pieces stand on their feet; here their middle counts.</summary>
    private static void PutInMiddle(SpriteRenderer picture)
    {
        Vector2 middle = picture.OwnBounds.Center * picture.Host.Scale.X;
        picture.Host.LocalPosition = new Vector3(-middle, picture.Host.LocalPosition.Z);
    }

    private static void CalculatePosition(IReadOnlyList<UiRect> chain)
    {
        float x = 7 - ((chain.Sum(static part => part.FullSize.X) + (OffsetBetweenObjects * chain.Count) - 1) / 2);
        foreach (UiRect part in chain)
        {
            float half = part.FullSize.X / 2;
            part.Host.LocalPosition = new Vector3(x + half, 0, 0);
            x += half + OffsetBetweenObjects + half;
        }
    }
}
