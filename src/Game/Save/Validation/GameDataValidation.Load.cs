namespace Quenmarsh.Vellacor.Endless;

partial class GameDataValidation
{
    /// <summary>Brings a save of an older version up to date, then checks it. Whatever it held already stays as it was.</summary>
    public static void PrepareForLoad(GameData? save)
    {
        CheckReferences(save);
        var hasBoard = HasBoard(save.Player, out var board);

        var proof = new CompatibilityProof(save);
        save.CheckNewFields();
        proof.Check();

        if (hasBoard)
            AddMissingLists(board!);

        ValidateForSave(save);
    }

    /// <summary>Slots saved before there were bombs, ice, wood and shutters lack their lists.</summary>
    static void AddMissingLists(LevelValuesVirtual board)
    {
        board.SlotInitialDatasForCheckpoint ??= [];
        foreach (var slot in (board.Slots ?? []).Concat(board.SlotInitialDatas ?? []).Concat(board.SlotInitialDatasForCheckpoint))
        {
            if (slot is null)
                continue;

            slot.BombVudoMoveCounts ??= [];
            slot.SlotWoodList ??= [];
            slot.IcedVudoMoveCounts ??= [];
            slot.IcedVudoInitialMoveCounts ??= [];
            slot.VudoShutterStates ??= [];
        }
    }
}
