namespace Ordovan.GameLogic;

/// <summary>Functions that the steps of a conversation at a trade house share.</summary>
static class TradeConversation
{
    public static VivuzovedTradeDataService? Trade => API.DataService.Running<VivuzovedTradeDataService>();

    public static DTradeHouseBaseDataInfo? FindTradeHouse(this CDialogDataFromOuter conversation) =>
        TradePlaces.FindAt(conversation.mPos);

    /// <summary>
    /// Returns the trade house that the task sends the player to, or null if it is another kind of task.
    /// </summary>
    public static DTradeHouseBaseDataInfo? FindDestination(this CDialogDataFromOuter conversation) =>
        conversation.Task is { CriteriaType: TaskCriteria.SailToHouse } task
            ? TradePlaces.Find(task.Details.Number("trade house"))
            : null;

    /// <summary>Returns the army's route to a trade house. It is empty if the army can't get there.</summary>
    public static List<IntVector2> FindRoute(DTradeHouseBaseDataInfo destination, ArmyInfo army)
    {
        var voyage = VivuzovedTradeDataService.PlanVoyage(army, destination);
        return voyage.Way.IsOpen ? voyage.Way.Route ?? [] : [];
    }

    /// <summary>Shows the player where a trade house is, even if the fog still hides it.</summary>
    public static void ShowOnMap(DTradeHouseBaseDataInfo destination, bool isInFog)
    {
        if (isInFog)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_InTheFog"));
        API.GoToTools.GoToTile(destination.PosX, destination.PosZ, touch: true);
    }

    /// <summary>Returns the order with which an army accepts the task.</summary>
    /// <param name="route">The army's route to the other trade house, or null if the task has none.</param>
    public static AcceptErrand CreateAcceptance(
        this CDialogDataFromOuter conversation,
        ArmyInfo army,
        List<IntVector2>? route
    ) =>
        new()
        {
            House = conversation.mTradeID,
            Task = conversation.mTaskID,
            Army = army.strUID,
            Route = route is null ? null : new() { Army = army.strUID, Route = FighterHelper.ToMapPoints(route) },
        };

    /// <summary>Returns what the keeper says to a player whose fleet has brought goods for the house.</summary>
    public static string GetReturnText(this CDialogDataFromOuter conversation, TradeHouseTaskData trade) =>
        trade.TaskState == TradeStage.Returned
            // "All of {0} has been waiting for that ship! Your pay is ready. Free boxes: {1}."
            ? API.Text.GetStringPlus("UI_CDialog_TradeHouse_02", conversation.RegionName, trade.FreeBoxes)
            : API.Text.GetStringPlus("UI_CDialog_TradeHouse_Paid", trade.FreeBoxes);
}

/// <summary>A step in which the keeper of a trade house speaks. The picture shows the inside of that house.</summary>
public sealed class TradeSelectorNode : CDialogNode
{
    protected override void DecorateDialogInfo()
    {
        if (TradeConversation.Trade is null || Data.FindTradeHouse() is not { } tradeHouse)
            return;
        if (mDialogInfo.SpecialContent >= DCDialogInfo.SpecialContentType.TradePrologue)
            mDialogInfo.Content = [GetSpecialContent()];
        mDialogInfo.BG = tradeHouse.BG;
        mDialogInfo.NPCImg = tradeHouse.NPC;
        mDialogInfo.NPCName = "UI_TradeHouse_NPC";
    }

    string GetSpecialContent()
    {
        if (mDialogInfo.SpecialContent == DCDialogInfo.SpecialContentType.TradePrologue)
            return API.Text.GetStringPlus("UI_CDialog_TradeHouse_01", Data.RegionName); // "Welcome to {0}! Fresh…"
        if (
            API.DataService.Running<TaskDataService>() is not { } tasks
            || Data.Task is not { } info
            || TaskTypeFactory.Find(info.CriteriaType) is not { } kind
        )
            return "";
        var task = tasks.FindTask(info.TaskID) ?? TaskDataService.Preview(info);
        return kind.GetDescription(task, info) + "\n" + kind.GetProgress(task, info);
    }
}

/// <summary>
/// A step that continues depending on whether the player's fleet has brought goods for this trade house.
/// </summary>
public sealed class AutoSelectorHaveTradeNode : CDialogNode
{
    public override CDialogNodeState DoAction(int dialogID, out CDialogNode? next)
    {
        next = null;
        if (TradeConversation.Trade is not { } service || Data.FindTradeHouse() is not { } tradeHouse)
            return mState = CDialogNodeState.Failure;
        Data.mTradeID = tradeHouse.TradeID;
        var trade = service.tradeHouseTaskRecord.GetDataBySourceTradeUID(tradeHouse.TradeID);
        if (trade is { TaskState: TradeStage.LacksCopper or TradeStage.Bought or TradeStage.SailingBack })
            return mState = CDialogNodeState.Failure;
        Data.mUIVarstore = VarStores.Of(tradeHouse.TradeID);
        var finishedTrade = trade is { IsBack: true } ? trade : null;
        ContinueWith(finishedTrade is null ? "NoTrade" : "HaveTrade", out next);
        if (next is not null && finishedTrade is not null)
            next.mDialogInfo.Content = [Data.GetReturnText(finishedTrade)];
        return mState;
    }
}

/// <summary>A step that continues depending on whether the trade house exchanges goods with the player.</summary>
public sealed class ActionTradeExchangeCondNode : CDialogNode
{
    public override CDialogNodeState DoAction(int dialogID, out CDialogNode? next)
    {
        next = null;
        if (TradeConversation.Trade is not { } trade)
            return mState;
        var hasExchange = trade.mTradeHouseExchangeRecord.GetDataBySourceTradeID(Data.mTradeID) is not null;
        return ContinueWith(hasExchange ? "CanExchange" : "CantExchange", out next);
    }
}
