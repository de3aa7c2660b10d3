namespace Ordovan.GameLogic.Service;

/// <summary>The window with a fort's log. Its arguments are the fort's x and y.</summary>
public sealed class AllianceBuildLogPanelService : AllianceWindowService<AllianceBuildLogPanel>
{
    const int First = 4;
    const int Values = 3;

    protected override void OnStart(VarStore? varStore)
    {
        var nDataX = varStore?.GetInt(0) ?? 0;
        var nDataY = varStore?.GetInt(1) ?? 0;
        Receive(SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_LOG_REC, args =>
        {
            var lines = new List<(long, string)>();
            for (var at = First; at + Values <= args.GetCount(); at += Values)
                if (FortLog.Write(args.GetInt(at), args.GetWideStr(at + 2)) is { } line)
                    lines.Add((args.GetInt64(at + 1), line));
            Shown?.ShowLogList(lines);
        });
        FollowBuilding(nDataX, nDataY, Ask);
        RequestOften(Ask);

        void Ask() => Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_LOG_REC, nDataX, nDataY);
    }
}

/// <summary>The texts for the entries of a fort's log.</summary>
public static class FortLog
{
    static readonly string[] soldiers = ["CityResInfantry", "CityResCavalry", "CityResArcher"];

    /// <summary>
    /// Lists what a march carried: four resources, then three kinds of soldiers. Amounts of 0 are left out.
    /// </summary>
    static string Load(ReadOnlySpan<string> amounts)
    {
        var load = new List<string>();
        for (var i = 0; i < amounts.Length; i++)
            if (Tolerant.Long(amounts[i]) is > 0 and var amount)
                load.Add(
                    $"{(i < 4 ? API.Text.GetUIString($"UIResType{i + 1}") : API.Text.GetNameString(soldiers[i - 4]))} {Wording.Amount(amount)}"
                );
        return Wording.List(load);
    }

    /// <param name="about">The values for the placeholders of the text, separated by "|".</param>
    /// <returns>The text, or null if the entry can't be read.</returns>
    public static string? Write(int kind, string about)
    {
        var parts = about.Split('|');
        var (key, count) = (Fort_Log_TYPE)kind switch
        {
            Fort_Log_TYPE.FORT_LOG_TYPE_BUILD => ("AllianceFortInfoPanel6", 1),
            Fort_Log_TYPE.FORT_LOG_TYPE_CARRIAGE => ("AllianceFortInfoPanel2", 8),
            Fort_Log_TYPE.FORT_LOG_TYPE_TRANSFER => ("AllianceFortInfoPanel3", 1),
            Fort_Log_TYPE.FORT_LOG_TYPE_RETREAT => ("AllianceFortInfoPanel4", 1),
            Fort_Log_TYPE.FORT_LOG_TYPE_ATTACK => ("AllianceFortInfoPanel5", 3),
            Fort_Log_TYPE.FORT_LOG_TYPE_FINISH => ("AllianceFortInfoPanel1", 1),
            _ => ("", 0),
        };
        if (count == 0)
            return null;
        if (parts.Length < count)
        {
            LogHelper.LogError("Parameter does not match in the log of a fort: ", kind);
            return null;
        }
        if (kind == (int)Fort_Log_TYPE.FORT_LOG_TYPE_CARRIAGE)
            return API.Text.GetUIString(key, parts[0], Load(parts.AsSpan(1, count - 1)));
        return API.Text.GetUIString(key, [.. parts.Take(count)]);
    }
}
