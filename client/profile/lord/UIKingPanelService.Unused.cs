namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class UIKingPanelService
{
    /// <summary>The source of a number: a property, a record, or the objects in view.</summary>
    public enum FromType
    {
        /// <summary>The number is a property of the player.</summary>
        Prop = 0,

        /// <summary>The number comes from a record.</summary>
        Table = 1,

        /// <summary>The number is counted from the objects in a view.</summary>
        View = 2,
    }

    /// <summary>The order that asks what the troops consume.</summary>
    public enum CS_SUB_MSG
    {
        /// <summary>The client asks what the player's soldiers consume.</summary>
        CS_SUB_MSG_SOLDIER_CONSUME = 1,
    }

    /// <summary>The answer that says what the troops consume.</summary>
    public enum SC_SUB_MSG
    {
        /// <summary>The server says what the player's soldiers consume.</summary>
        SC_SUB_MSG_SOLDIER_CONSUME = 1,
    }

    public delegate string OnCall(DataInfo info);

    /// <summary>A line: the key of its label, where its number comes from, and the function that writes it.</summary>
    public sealed record DataInfo(string UIString, FromType type, string Name, OnCall onCall);

    string strArmyConsume = "";

    /// <summary>
    /// Opens the window with another consumption than the current one. If the text is empty, nothing happens.
    /// </summary>
    /// <param name="p">The index of the argument that contains the consumption, such as "1:100,2:50".</param>
    public void OnArmyConsume(int p, VarStore args)
    {
        strArmyConsume = args.GetString(p);
        if (strArmyConsume.Length > 0)
            OnPanelShow(CreateText(SumConsumption(strArmyConsume)));
    }

    /// <summary>
    /// Adds up the amounts by kind, in order of their first appearance. Invalid numbers count as 0, and entries that
    /// aren't pairs are ignored.
    /// </summary>
    public static List<(int Kind, int Amount)> SumConsumption(string text)
    {
        var pairs = text.Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(static piece => piece.Split(':', StringSplitOptions.RemoveEmptyEntries))
            .Where(static pair => pair.Length == 2);
        var kinds = pairs.GroupBy(static pair => Tolerant.Int(pair[0]), static pair => Tolerant.Int(pair[1]));
        return [.. kinds.Select(static kind => (kind.Key, kind.Sum()))];
    }

    public void QueryCityCanArmyCount() => LordPanelService.QueryCityCanArmyCount();
}
