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
        foreach (InventoryItem slot in board.GetInventoryItems())
        {
            save.FreeBoostersSaveDef!.ActiveFreeBoosters.AddRange(Enumerable.Repeat(slot.CurrencyType, (slot.IsFree ? 1 : 0) + (slot.AdditionalFreeBooster ? 1 : 0)));
        }
        if (board.Respawn is { } next)
        {
            foreach (SequenceEntry piece in GetComingPieces(next, board, isWaiting: floating is not null))
            {
                save.SequenceSaveDef!.SequencePart.Add(piece.PieceType);
                save.SequenceSaveDef.Souls.Add(piece.PieceSoul?.GetSoulsList() ?? []);
            }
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

    /// <summary>What John has lifted and the mirror has copied, and after that one piece of the level's own row, which goes on behind it.</summary>
    private static IEnumerable<SequenceEntry> GetComingPieces(Respawn next, GameBoard board, bool isWaiting)
    {
        List<SequenceEntry> coming = [.. next.Sequence];
        bool isOffered = !isWaiting && next.GetContainedPieceType() != PieceType.None;
        if (isOffered)
        {
            coming.Insert(0, new SequenceEntry { PieceType = next.GetContainedPieceType(), PieceSoul = board.Souls.GetValueOrDefault(PieceDragSource.Respawn) });
        }
        int marked = coming.FindLastIndex(static piece => piece.PieceSoul is not null);
        int count = isWaiting || isOffered || marked >= 0 ? marked + 2 : 0;
        return coming.Take(Math.Max(count, next.SavedPiecesByJohn - (isOffered ? 0 : 1)));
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
