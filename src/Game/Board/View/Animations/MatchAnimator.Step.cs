namespace TavinWendle;

// One merge, from the landing of the dropped piece to the hop of the new one.
public sealed partial class MatchAnimator
{
    private const float SecondsToDrawIn = 0.4f;
    private const float SecondsToChange = 0.2f;
    private const float SecondsBeforeParked = 7;
    private const float SmallestScale = 0.4f;
    private const float Growth = 0.18f;
    private const float SecondsOfGrowth = 0.15f;
    private const float BiggerPerLink = 0.1f;
    private const float SecondsFromLandingToNewPiece = 0.925f;
    private const int MostOfUsualMatch = 2;

    /// <summary>From the drop, or from the merge before, until the new piece stands there in a flash.</summary>
    public static float SecondsUntilNewPiece(int step) => SecondsUntilLanding(step) + SecondsFromLandingToNewPiece;

    public float AnimateStep(GameBoardAnimationMatch anim, MatchAnimatorStepDef stepDef, int step)
    {
        Piece newPiece = stepDef.NewPiece!;
        newPiece.Alpha = 0;
        newPiece.SetSortingOrder(1);
        Piece dropped = stepDef.MatchedPieces[0];
        stepDef.MatchedPieces.RemoveAt(0);
        dropped.SetSortingOrder(1);
        dropped.Alpha = 1;

        float landing = SecondsUntilLanding(step);
        Sequence time = Tweens.Sequence(stepDef.AnimationId);
        time.At(0, dropped.Host.JumpTo(dropped.Host.Position, step == 0 ? 15 : 0, 1, landing));
        Show(landing, () => Spark(ParticleNames.PieceEstab, Vector3.Zero));
        Show(landing + 0.05f, () => Spark(ParticleNames.Absorb, Piece.ToMiddle));
        foreach (Piece piece in stepDef.MatchedPieces)
        {
            DrawIn(time, piece, stepDef.MatchPos, landing);
        }
        ShowOverlay(stepDef, dropped, landing);
        Show(landing + 0.4f, Grow);
        Show(landing + 0.55f, Grow);
        Show(landing + 0.7f, () =>
        {
            stepDef.AffectedCells.ForEach(cell => m_gameboardRenderer.RemoveFilledCell(cell, animated: true));
            Spark(ParticleNames.ExplosionLight, Piece.ToMiddle);
            Grow();
        });
        time.At(landing + 0.775f, dropped.FadeTo(0, SecondsToChange));
        time.At(landing + 0.775f, newPiece.FadeTo(1, SecondsToChange).Ease(Ease.InCirc));
        Appear(landing + SecondsFromLandingToNewPiece);
        return 0;

        void Grow() => StartGrowth(dropped.Host, Growth, stepDef.AnimationId, SecondsOfGrowth);

        // Another move must not set off all sparks and sounds of this one at once.
        void Show(float at, Action call) => time.At(at, () =>
        {
            if (!stepDef.IsOver)
            {
                call();
            }
        });

        void Spark(string name, Vector3 offset)
        {
            if (ShowParticleAtPosition(dropped.Host.Position with { Z = 0 } + offset, name) is { } effect)
            {
                effect.Scale = new Vector3(1 + (BiggerPerLink * step));
            }
        }

        void Appear(float at)
        {
            bool isSuper = stepDef.MatchedPieces.Count > MostOfUsualMatch;
            Show(at, () =>
            {
                GameSoundManager.PlayMatchEffect(isSuper, anim.ListOfMatchSteps.Count > 1 && step > 0);
                if (isSuper || step > 0)
                {
                    Shake.OrNone()?.ShakeCamera();
                }
                Spark(isSuper ? ParticleNames.LightSuper : ParticleNames.Light, Piece.ToMiddle - new Vector3(0, 25, 0));
                newPiece.Host.Scale = new Vector3(0.9f, 0.9f, 1);
            });
            SceneObject thing = newPiece.Host;
            Vector3 home = thing.LocalPosition;
            time.At(at, thing.MoveLocalTo(home + new Vector3(0, 50, 0), PIECE_PLACE_TIME / 2, Axes.Plane).Ease(Ease.OutQuad));
            time.At(at + (PIECE_PLACE_TIME / 2), thing.MoveLocalTo(home, PIECE_PLACE_TIME / 2, Axes.Plane).Ease(Ease.InQuad));
            time.At(at + (PIECE_PLACE_TIME * 0.9f), thing.ScaleTo(newPiece.DefaultScale.X, 0.8f).Ease(Ease.OutElastic));
        }
    }

    private static float SecondsUntilLanding(int step) => step == 0 ? PIECE_PLACE_TIME : 0.01f;

    private void DrawIn(Sequence time, Piece piece, Vector2 target, float at)
    {
        SceneObject thing = piece.Host;
        time.At(at, thing.MoveTo(new Vector3(target, 0), SecondsToDrawIn, Axes.Plane).Ease(Ease.InBack));
        time.At(at, thing.ScaleTo(FirstScaleAmount * 1.15f, FirstScaleTime));
        time.At(at + FirstScaleTime, thing.ScaleTo(SmallestScale, SecondsToDrawIn));
        time.At(at + FirstScaleTime, piece.FadeTo(0, SecondsToDrawIn).Ease(Ease.InCirc)
            .OnEnd(() => Tweens.After(SecondsBeforeParked, () => BoardTimeline.GiveBack(piece))));
    }

    /// <summary>A glow over the dropped piece while it swells.</summary>
    private void ShowOverlay(MatchAnimatorStepDef stepDef, Piece dropped, float landing) => Tweens.Sequence()
        .At(landing, () =>
        {
            if (!stepDef.IsOver && dropped.Exists())
            {
                VazaOverlay overlay = CreateOverlay();
                overlay.Host.Position = dropped.Host.Position + Piece.ToMiddle - new Vector3(0, 0, 0.0005f);
                overlay.GetComponent<SpriteRenderer>()!.Alpha = 0.01f;
                stepDef.Overlay = overlay;
            }
        })
        .At(landing + 0.38f, () => stepDef.Overlay.OrNone()?.GetComponent<SpriteRenderer>()!.FadeTo(1, 0.315f))
        .At(landing + 0.83f, stepDef.RemoveOverlay);
}
