namespace TavinWendle;

// A level of the event game goes on where it was left.
public partial class LevelConfig
{
    /// <summary>Puts the saved board over that of the file, with the points, and the goals where they were.</summary>
    public virtual void ApplySave(LevelConfigSaveDef saveDef)
    {
        LevelConfigSaveDef = saveDef;
        GameManager.Instance.CurrentStats.SetValue(LevelStatsFields.SCORE, saveDef.Score, false);
        for (int i = 0; i < Math.Min(Fields.Count, saveDef.Fields.Count); i++)
        {
            Array.Copy(saveDef.Fields[i], Fields[i], Fields[i].Length);
        }
        if (saveDef.CellModifiers is { } modifiers)
        {
            Array.Copy(modifiers, CellModifiers, CellModifiers.Length);
        }
        foreach (Mission mission in GameManager.Instance.MissionController.GetAllMissionsWithFilter(null))
        {
            if (saveDef.GetMissionSaveDefByType(mission.MissionType, MissionPath.Main, mission.Name) is { } saved)
            {
                mission.CurrentValue = saved.CurrentValue;
            }
        }
    }

    /// <summary>The live board with all that belongs to it. A piece that floats is kept as if it lay on its cell already, and counts for the goals.</summary>
    public virtual LevelConfigSaveDef GetSave()
    {
        GameBoard board = GameManager.Instance.GameBoard;
        PieceType[,] pieces = board.GetLogicMatrixClone();
        (PieceType Type, CellPoint Home)? floating = board.LogicProcessor.FloatingPiece;
        if (floating is var (type, home))
        {
            pieces[home.x, home.y] = type;
        }
        LevelConfigSaveDef save = new()
        {
            Fields = [pieces],
            CellModifiers = board.GetModifiersMatrixClone(),
            Score = GameManager.Instance.CurrentStats.GetValue(LevelStatsFields.SCORE, 0),
        };
        save.StorageSaveDef!.StoragePieceSave = new PieceSaveDef
        {
            PieceType = board.Storage?.GetContainedPieceType() ?? PieceType.None,
            PieceSkinIndex = board.Storage?.GetContainedPiece()?.CurrentSkinIndex ?? 0,
        };
        save.FreeBoostersSaveDef!.ActiveFreeBoosters.AddRange(BoostersUtils.GetBoostersForGameboardInventory().Where(booster => board.GetInventoryItem(booster)?.IsFree == true));
        if (board.Respawn is { } next)
        {
            save.SequenceSaveDef!.SequencePart.AddRange(GetComingPieces(next, isWaiting: floating is not null));
        }
        GameManager course = GameManager.Instance;
        AddMissions(save, course.MissionController, MissionPath.Main, MissionName.InfiniteGameEnergy, floating?.Type);
        AddMissions(save, course.GameBoardMissionController, MissionPath.GameBoard, null, floating?.Type);
        foreach ((object key, PieceSoul soul) in board.GetSoulsDictionaryClone())
        {
            ProcessSoulForSave(save, soul, floating is { Home: var below } && key is PieceDragSource.RespawnLevitation ? below : key);
        }
        return save;
    }

    public void ProcessSoulForSave(LevelConfigSaveDef saveDef, PieceSoul targetSoul, object soulKey)
    {
        if (targetSoul is MultiSoul stack)
        {
            stack.SoulsContainer.ForEach(soul => ProcessSoulForSave(saveDef, soul, soulKey));
        }
        else if (targetSoul is not ChainBlockerSoul)
        {
            saveDef.SoulSaveDef.Add(new SoulSaveDef { CurrentSoul = targetSoul, SoulPosition = soulKey });
        }
    }

    private static IEnumerable<PieceType> GetComingPieces(Respawn next, bool isWaiting)
    {
        if (!isWaiting && next.GetContainedPieceType() is var offered and not PieceType.None)
        {
            yield return offered;
        }
        // What John has lifted or the mirror has copied can lie behind another such piece, and nobody draws it again.
        int marked = next.Sequence.FindLastIndex(static entry => entry.PieceSoul is not null) + 1;
        foreach (SequenceEntry entry in next.Sequence.Take(Math.Max(Math.Max(isWaiting ? 1 : 0, marked), next.SavedPiecesByJohn - 1)))
        {
            yield return entry.PieceType;
        }
    }

    private static void AddMissions(LevelConfigSaveDef save, MissionController missions, string path, MissionName? except, PieceType? floating)
    {
        foreach (Mission mission in missions.GetAllMissionsWithFilter(null))
        {
            if (mission.MissionType != except)
            {
                save.MissionsDef.Add(new MissionSaveDef
                {
                    MissionName = mission.MissionType,
                    CurrentValue = mission.CurrentValue + (mission.Name == $"{MissionName.Build}_{floating}" ? 1 : 0),
                    MissionPath = path,
                    Name = mission.Name,
                });
            }
        }
    }
}
