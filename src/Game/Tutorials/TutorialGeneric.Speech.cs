namespace TavinWendle;

// Bubbles, dimmed messages, and pictures on the cells.
public abstract partial class TutorialGeneric
{
    protected const float SecondsBeforeBubble = 1;
    protected const float SecondsToGoOn = 0.5f;
    private const float SecondsToShowImage = 0.3f;
    private const float SecondsToHideImage = 0.2f;
    private const float DepthOfImage = -4;

    private Dictionary<Vector2, SpriteRenderer> m_images = [];

    /// <summary>Somebody comes in and speaks of the board, or of other things. They stay bright. Nothing can be tapped until he does.</summary>
    protected void ShowBoberWithDelay(
        float delay, List<string> texts, Action? onClose, TextBoberEnum boberType, Direction direction, params SceneObject[] subjects)
    {
        m_gameboard.Perform(Speak());

        IEnumerable<Wait> Speak()
        {
            using (KeepStumpEmpty())
            using (m_gameboard.HoldInput())
            {
                yield return Wait.Seconds(delay);
                // What comes onto the board after it has been lit would lie unseen below its cells.
                yield return Wait.Until(() => m_gameboardRenderer.CurrentlyPlaingAnimationsCount == 0);
            }
            TextBoberDef def = new() { Direction = direction };
            texts.ForEach(text => def.AddTextToQueue(text));
            TextBober bubble = TextBober.CreateAndShow(def).SetTypeBoberAndUpdateTexture(boberType);
            bubble.ShineOn(subjects is [] ? [m_gameboard.Host] : subjects);
            if (onClose is not null)
            {
                bubble.SetCallbackOnEvent(DialogState.EndHideAnimation, onClose);
            }
        }
    }

    protected void ShowBober(List<string> texts, Action? onClose, TextBoberEnum boberType, Direction direction) =>
        ShowBoberWithDelay(SecondsBeforeBubble, texts, onClose, boberType, direction);

    /// <summary>Who taps the cell of his next piece just now goes on, and hears it after that move.</summary>
    protected void TellUnlessHeGoesOn(Action tell, Action<CellPoint> goOn)
    {
        m_gameboard.Perform(Decide());

        IEnumerable<Wait> Decide()
        {
            using (KeepStumpEmpty())
            using (m_gameboard.HoldInput())
            {
                yield return Wait.Seconds(SecondsToGoOn);
            }
            if (EarlyTap.Waiting is TapOnCell { IsMeant: true, IsFree: true, Cell: var cell })
            {
                goOn(cell);
            }
            else
            {
                tell();
            }
        }
    }

    protected void AddTutorialImageInCell(string texturePath, Vector2 ofset, bool isFlipX = false, float alpha = 1)
    {
        if (m_images.ContainsKey(ofset))
        {
            return;
        }
        SceneObject made = ResourcesManager.Instance.Load<SceneObject>("Cells/TutorialImage")!.Copy();
        made.Position = new Vector3(ofset, DepthOfImage);
        made.SetParent(m_gameboard.Host, keepPlace: true);
        made.GetComponent<SpriteLoader>()!.TexturePath = texturePath;
        SpriteRenderer image = made.GetComponent<SpriteRenderer>()!;
        image.Order = 1;
        image.FlipX = isFlipX;
        image.FadeTo(alpha, SecondsToShowImage);
        m_images.Add(ofset, image);
    }

    protected void AddTutorialImageInCell(string texturePath, CellPoint point, Vector2 ofset, bool isFlipX = false) =>
        AddTutorialImageInCell(texturePath, GetWorldPositionByCell(point, ofset), isFlipX);

    protected void RemoveTutorialImage(Vector2 ofset)
    {
        if (m_images.Remove(ofset, out SpriteRenderer? image))
        {
            FadeOut(image);
        }
    }

    protected void RemoveTutorialImage(CellPoint point, Vector2 ofset) => RemoveTutorialImage(GetWorldPositionByCell(point, ofset));

    protected void RemoveAllTutorialImage()
    {
        foreach (SpriteRenderer image in m_images.Values)
        {
            FadeOut(image);
        }
        m_images = [];
    }

    /// <summary>Draws a part of the interface over the dimmed screen.</summary>
    protected static Canvas Lift(SceneObject thing, int order)
    {
        Canvas canvas = thing.Add<Canvas>();
        canvas.SortsItself = true;
        canvas.Layer = "Dialogs";
        canvas.Order = order;
        return canvas;
    }

    protected static string Words(string key) => Translate(key);

    private static void FadeOut(SpriteRenderer image)
    {
        Tweens.Kill(image);
        image.FadeTo(0, SecondsToHideImage).OnEnd(() => image.Host.Destroy());
    }
}
