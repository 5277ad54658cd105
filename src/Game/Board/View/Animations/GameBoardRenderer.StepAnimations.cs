/*
 * Shows the step records of the rules on the board: spawns, upgrades, boosters, walks, teleports
 * and merges. Where pieces change, the Animate overloads update the renderer's cells at once, let
 * the pictures catch up in tweens, and call Finish with the seconds the board has to wait. A piece
 * lifted with destroy: false stays visible for its last tween and goes back through
 * BoardTimeline.GiveBack when that ends. AnimateMatch instead hands its record to a MatchChain.
 */
namespace TavinWendle;

// How the records of the rules themselves are shown.
public partial class GameBoardRenderer
{
    private const float SecondsToFadeIn = 0.1f;
    private const float SecondsOfSpawn = 1;
    private const float SecondsToLift = 0.7f;
    private const float SecondsOfCrystal = 0.01f;
    private const float SecondsOfStrike = 0.5f;
    private const float SecondsOfWalk = 0.5f;

    /// <summary>Lets a piece pop up.</summary>
    public void PiecePunchAnimation(Piece piece, CellPoint point, float delay, float duration, Vector3 targetScale) =>
        Tweens.Sequence().Delay(delay).Then(() =>
        {
            if (!piece.Exists())
            {
                return;
            }
            Fade(piece, 1, SecondsToFadeIn);
            piece.Host.ScaleTo(targetScale, duration).Ease(Ease.OutElastic);
            // The filled cell appears with the pop, not before the delay, and only under a
            // grounded piece.
            if (piece.Grounded)
            {
                AddFilledCell(point, animated: true);
            }
        });

    /// <summary>Takes a piece off the board with a pop.</summary>
    public void RemovePieceFromBoardAnimated(CellPoint point, float delay, Action? onComplete)
    {
        // The cell is empty from here on; the lifted piece lives on only for the pop and is given
        // back at its end.
        Piece? piece = RemovePieceFromBoard(point, destroy: false);
        RemoveFilledCell(point, animated: true);
        TutorialCellsController?.HighlightTutorialCell(point, false);
        Sequence pop = Tweens.Sequence().Delay(delay);
        if (piece is not null)
        {
            // With a delay of 1 the piece swells until 1.1 and shrinks until 1.6.
            pop.At(delay, piece.Host.ScaleTo(1.2f, 0.1f).Ease(Ease.InSine)).At(delay + 0.1f, piece.Host.ScaleTo(0, 0.5f).Ease(Ease.InBack));
        }
        pop.At(delay + 0.5f, () =>
        {
            if (piece.Exists())
            {
                Fade(piece, 0, 0.2f);
            }
            GameSoundManager.PlayPoupsEffect();
            TutorialCellsController?.ClearTutorialCell(point);
        });
        // The empty step stretches the sequence to delay + 0.7, and 0.2 more puts the end at delay
        // + 0.9, after the shrink; onComplete comes then even if the cell held no piece.
        pop.At(delay + 0.7f, static () => { }).Delay(0.2f).OnEnd(() =>
        {
            BoardTimeline.GiveBack(piece);
            onComplete?.Invoke();
        });
    }

    /// <summary>The lightning itself, without what it does.</summary>
    public void StrikeLightning(CellPoint point)
    {
        ShowParticleAtCell(point, ParticleNames.ThunderActive);
        GameSoundManager.PlayLightningEffect();
        HapticEngineManager.BoostUsed(PieceType.Saw);
        Shake.OrNone()?.ShakeCamera();
    }

    protected virtual void AnimateMatch(GameBoardAnimationMatch anim)
    {
        if (MoveHighlightAnimator is { } highlight)
        {
            highlight.StopCurrentAnimation(false);
            highlight.StopCurrentAnimationHint();
            highlight.ResetPoints();
        }
        new MatchChain(this, anim).Play();
    }

    /// <summary>Its pictures and its texts.</summary>
    private static void Fade(Piece piece, float alpha, float seconds)
    {
        CascadeOpacity.AnimateSprite(piece.Host, alpha, seconds, null, Ease.Linear, includeInactive: false);
        CascadeOpacity.AnimateUi(piece.Host, alpha, seconds, null, Ease.Linear);
    }

    private void Animate(GameBoardAnimationSpawn anim)
    {
        Rubber.Land(this, AddPieceToBoard(anim.PieceType, anim.Point, anim.Skin, anim.Soul).GetComponent<Piece>()!);
        this.Finish(anim, SecondsOfSpawn);
    }

    private void Animate(GameBoardAnimationUpgrade anim)
    {
        // The upgrade has to come first, because the next two calls fetch the piece from the cell
        // and must get the new one.
        UpgradePieceOnBoard(anim.Point, anim.PieceType, true, 0);
        UpdateSoulGraphicsForPiece(GetPieceAt(anim.Point));
        Rubber.Land(this, GetPieceAt(anim.Point)!);
        GameSoundManager.PlayBlockedManEffect();
        this.Finish(anim, SecondsOfSpawn);
    }

    private void Animate(GameBoardAnimationUseHelicopter anim)
    {
        HapticEngineManager.BoostUsed(PieceType.Helicopter);
        Respawn source = CurrentGameBoard.Respawn!;
        Piece? piece = RemovePieceFromBoard(anim.Point, destroy: false);
        RemoveFilledCell(anim.Point, animated: true);
        if (piece is not null)
        {
            // The Respawn gets the skin at once, but the soul only when the piece has arrived.
            source.SetPieceSkin(piece.CurrentSkinIndex);
            this.Timeline().Then(piece.FadeTo(0, SecondsToLift).Ease(Ease.InQuint));
            piece.Host.MoveTo(source.PlaceFor(piece), SecondsToLift).Ease(Ease.InQuint);
        }
        this.Finish(anim, SecondsToLift, () =>
        {
            source.SetPieceSoul(anim.Soul);
            BoardTimeline.GiveBack(piece);
        });
    }

    private void Animate(GameBoardAnimationUseCrystal anim)
    {
        GameSoundManager.PlayMatchCrystalEffect();
        HapticEngineManager.BoostUsed(PieceType.Crystal);
        ShowParticleAtCell(anim.Point, ParticleNames.GemActive);
        this.Finish(anim, SecondsOfCrystal);
    }

    private void Animate(GameBoardAnimationSaw anim)
    {
        this.After(anim.DelayBeforeDestroy, () => StrikeLightning(anim.Point));
        // In the other modes only the lightning is shown, and the piece stays on its cell.
        if (anim.Mode != GameBoardAnimationSawMode.Default)
        {
            this.Finish(anim, SecondsOfStrike);
            return;
        }
        Piece? piece = RemovePieceFromBoard(anim.Point, destroy: false);
        RemoveFilledCell(anim.Point, animated: true);
        if (piece is not null)
        {
            this.Timeline().At(anim.DelayBeforeDestroy, piece.FadeTo(0, SecondsOfStrike));
        }
        if (anim.Bonuses is { Count: > 0 } bonuses)
        {
            // The bonuses drop when the fade ends: with a delay of 0.3 that is at 0.8 seconds. The
            // renderer may be gone by then, so it is checked.
            Tweens.After(anim.DelayBeforeDestroy + SecondsOfStrike, () => this.OrNone()?.BonusEmmiter?.DropBonus(anim.Point, bonuses));
        }
        this.Finish(anim, anim.DelayBeforeDestroy + SecondsOfStrike, () => BoardTimeline.GiveBack(piece));
    }

    private void Animate(GameBoardAnimationWalk anim)
    {
        // Walkers wait for the merges of the step: two of them make a delay of 2 * STEP_TIME, a
        // missing list none.
        float delay = (anim.Mathes?.Count ?? 0) * MatchAnimator.STEP_TIME;
        foreach (WalkDef walk in anim.WalkDefs)
        {
            // The move between the cells happens at once and only the picture waits; a walk that
            // finds nothing to move is skipped.
            if (MovePieceAcrossBoard(walk.From, walk.To) is not { } man)
            {
                continue;
            }
            Vector3 target = GetPositionForPieceTypeInCell(walk.To, man.GetComponent<Piece>());
            // The depth is set in one jump after the walk, so it changes on arrival and not along
            // the way.
            this.Timeline()
                .At(delay, () => MenWalkAnimation(man.GetComponent<Piece>()!))
                .At(delay, man.MoveLocalTo(target, SecondsOfWalk, Axes.Plane))
                .At(delay + SecondsOfWalk, man.MoveLocalTo(target, 0, Axes.Z));
        }
        this.Finish(anim, 0);
    }

    private void Animate(GameBoardAnimationTeleport anim)
    {
        Piece? old = RemovePieceFromBoard(anim.From, destroy: false);
        // A teleport that finds no piece at its start sets the flag, and a later good one does not
        // clear it; the new piece appears either way.
        m_isAstray |= old is null;
        Piece piece = AddPieceToBoard(anim.PieceType, anim.To, 0, anim.Soul).GetComponent<Piece>()!;
        // Starts transparent, so that the new piece fades in over the same 0.5 seconds in which
        // the old one fades out.
        piece.Color = Color.White with { A = 0 };
        if (old is not null)
        {
            this.Timeline().Then(old.FadeTo(0, SecondsOfStrike)).OnEnd(() => BoardTimeline.GiveBack(old));
        }
        this.Timeline().Then(piece.FadeTo(1, SecondsOfStrike));
        this.Finish(anim, 0);
    }
}
