namespace TavinWendle;

/// <summary>How the records of the rules themselves are shown.</summary>
internal sealed class StepAnimations(GameBoardRenderer board, StandingPieces pieces)
{
    private const float SecondsToFadeIn = 0.1f;
    private const float SecondsOfSpawn = 1;
    private const float SecondsToLift = 0.7f;
    private const float SecondsOfCrystal = 0.01f;
    private const float SecondsOfStrike = 0.5f;
    private const float SecondsOfWalk = 0.5f;

    /// <summary>False for a record that this class doesn't know.</summary>
    public bool TryShow(GameBoardAnimation record)
    {
        switch (record)
        {
            case GameBoardAnimationMatch match:
                AnimateMatch(match);
                return true;
            case GameBoardAnimationSpawn spawn:
                Animate(spawn);
                return true;
            case GameBoardAnimationUpgrade upgrade:
                Animate(upgrade);
                return true;
            case GameBoardAnimationUseHelicopter helicopter:
                Animate(helicopter);
                return true;
            case GameBoardAnimationUseCrystal crystal:
                Animate(crystal);
                return true;
            case GameBoardAnimationSaw saw:
                Animate(saw);
                return true;
            case GameBoardAnimationWalk walk:
                Animate(walk);
                return true;
            case GameBoardAnimationTeleport teleport:
                Animate(teleport);
                return true;
            default:
                return false;
        }
    }

    public void PiecePunchAnimation(Piece piece, CellPoint point, float delay, float duration, Vector3 targetScale) =>
        Tweens.Sequence().Delay(delay).Then(() =>
        {
            if (!piece.Exists())
            {
                return;
            }
            Fade(piece, 1, SecondsToFadeIn);
            piece.Host.ScaleTo(targetScale, duration).Ease(Ease.OutElastic);
            if (piece.Grounded)
            {
                board.AddFilledCell(point, animated: true);
            }
        });

    public void RemovePieceFromBoardAnimated(CellPoint point, float delay, Action? onComplete)
    {
        Piece? piece = board.RemovePieceFromBoard(point, destroy: false);
        board.RemoveFilledCell(point, animated: true);
        board.TutorialCellsController?.HighlightTutorialCell(point, false);
        Sequence pop = Tweens.Sequence().Delay(delay);
        if (piece is not null)
        {
            pop.At(delay, piece.Host.ScaleTo(1.2f, 0.1f).Ease(Ease.InSine)).At(delay + 0.1f, piece.Host.ScaleTo(0, 0.5f).Ease(Ease.InBack));
        }
        pop.At(delay + 0.5f, () =>
        {
            if (piece.Exists())
            {
                Fade(piece, 0, 0.2f);
            }
            GameSoundManager.PlayPoupsEffect();
            board.TutorialCellsController?.ClearTutorialCell(point);
        });
        pop.At(delay + 0.7f, static () => { }).Delay(0.2f).OnEnd(() =>
        {
            BoardTimeline.GiveBack(piece);
            onComplete?.Invoke();
        });
    }

    public void StrikeLightning(CellPoint point)
    {
        board.ShowParticleAtCell(point, ParticleNames.ThunderActive);
        GameSoundManager.PlayLightningEffect();
        HapticEngineManager.BoostUsed(PieceType.Saw);
        board.Shake.OrNone()?.ShakeCamera();
    }

    private void AnimateMatch(GameBoardAnimationMatch anim)
    {
        if (board.MoveHighlightAnimator is { } highlight)
        {
            highlight.StopCurrentAnimation(false);
            highlight.StopCurrentAnimationHint();
            highlight.ResetPoints();
        }
        new MatchChain(board, anim).Play();
    }

    /// <summary>Fades the piece's pictures and texts.</summary>
    private static void Fade(Piece piece, float alpha, float seconds)
    {
        CascadeOpacity.AnimateSprite(piece.Host, alpha, seconds, null, Ease.Linear, includeInactive: false);
        CascadeOpacity.AnimateUi(piece.Host, alpha, seconds, null, Ease.Linear);
    }

    private void Animate(GameBoardAnimationSpawn anim)
    {
        PieceBounce.Land(board, board.AddPieceToBoard(anim.PieceType, anim.Point, anim.Skin, anim.Soul).GetComponent<Piece>()!);
        board.Finish(anim, SecondsOfSpawn);
    }

    private void Animate(GameBoardAnimationUpgrade anim)
    {
        board.UpgradePieceOnBoard(anim.Point, anim.PieceType, true, 0);
        board.UpdateSoulGraphicsForPiece(board.GetPieceAt(anim.Point));
        PieceBounce.Land(board, board.GetPieceAt(anim.Point)!);
        GameSoundManager.PlayBlockedManEffect();
        board.Finish(anim, SecondsOfSpawn);
    }

    private void Animate(GameBoardAnimationUseHelicopter anim)
    {
        HapticEngineManager.BoostUsed(PieceType.Helicopter);
        Respawn source = board.CurrentGameBoard.Respawn!;
        Piece? piece = board.RemovePieceFromBoard(anim.Point, destroy: false);
        board.RemoveFilledCell(anim.Point, animated: true);
        if (piece is not null)
        {
            source.SetPieceSkin(piece.CurrentSkinIndex);
            board.Timeline().Then(piece.FadeTo(0, SecondsToLift).Ease(Ease.InQuint));
            piece.Host.MoveTo(source.PlaceFor(piece), SecondsToLift).Ease(Ease.InQuint);
        }
        board.Finish(anim, SecondsToLift, () =>
        {
            source.SetPieceSoul(anim.Soul);
            BoardTimeline.GiveBack(piece);
        });
    }

    private void Animate(GameBoardAnimationUseCrystal anim)
    {
        GameSoundManager.PlayMatchCrystalEffect();
        HapticEngineManager.BoostUsed(PieceType.Crystal);
        board.ShowParticleAtCell(anim.Point, ParticleNames.GemActive);
        board.Finish(anim, SecondsOfCrystal);
    }

    private void Animate(GameBoardAnimationSaw anim)
    {
        board.After(anim.DelayBeforeDestroy, () => StrikeLightning(anim.Point));
        if (anim.Mode != GameBoardAnimationSawMode.Default)
        {
            board.Finish(anim, SecondsOfStrike);
            return;
        }
        Piece? piece = board.RemovePieceFromBoard(anim.Point, destroy: false);
        board.RemoveFilledCell(anim.Point, animated: true);
        if (piece is not null)
        {
            board.Timeline().At(anim.DelayBeforeDestroy, piece.FadeTo(0, SecondsOfStrike));
        }
        if (anim.Bonuses is { Count: > 0 } bonuses)
        {
            Tweens.After(anim.DelayBeforeDestroy + SecondsOfStrike, () => board.OrNone()?.BonusEmmiter?.DropBonus(anim.Point, bonuses));
        }
        board.Finish(anim, anim.DelayBeforeDestroy + SecondsOfStrike, () => BoardTimeline.GiveBack(piece));
    }

    private void Animate(GameBoardAnimationWalk anim)
    {
        float delay = (anim.Mathes?.Count ?? 0) * MatchAnimator.STEP_TIME;
        foreach (WalkDef walk in anim.WalkDefs)
        {
            board.Changes.Show(delay, walk.From, walk.To);
            if (board.MovePieceAcrossBoard(walk.From, walk.To) is not { } man)
            {
                continue;
            }
            Vector3 target = board.GetPositionForPieceTypeInCell(walk.To, man.GetComponent<Piece>());
            board.Timeline()
                .At(delay, () => board.MenWalkAnimation(man.GetComponent<Piece>()!))
                .At(delay, man.MoveLocalTo(target, SecondsOfWalk, Axes.Plane))
                .At(delay + SecondsOfWalk, man.MoveLocalTo(target, 0, Axes.Z));
        }
        board.Finish(anim, 0);
    }

    private void Animate(GameBoardAnimationTeleport anim)
    {
        board.Changes.Show(0, anim.From, anim.To);
        Piece? old = board.RemovePieceFromBoard(anim.From, destroy: false);
        pieces.IsAstray |= old is null;
        Piece piece = board.AddPieceToBoard(anim.PieceType, anim.To, 0, anim.Soul).GetComponent<Piece>()!;
        piece.Color = Color.White with { A = 0 };
        if (old is not null)
        {
            board.Timeline().Then(old.FadeTo(0, SecondsOfStrike)).OnEnd(() => BoardTimeline.GiveBack(old));
        }
        board.Timeline().Then(piece.FadeTo(1, SecondsOfStrike));
        board.Finish(anim, 0);
    }
}
