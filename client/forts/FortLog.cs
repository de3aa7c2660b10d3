namespace Ordovan.GameLogic.Service;

/// <summary>The texts for the log of an alliance's building.</summary>
public static class FortLog
{
    /// <summary>Lists what an army brought. Amounts of 0 are left out.</summary>
    /// <param name="amounts">The amounts in the order of <see cref="Goods.Kinds"/>.</param>
    static string FormatGoods(IEnumerable<string> amounts) =>
        Wording.List([
            .. Goods
                .Kinds.Zip(amounts.Select(static amount => Tolerant.Long(amount)))
                .Where(static goods => goods.Second > 0)
                .Select(static goods => $"{GetName(goods.First)} {Wording.Amount(goods.Second)}"),
        ]);

    static string GetName(int kind) =>
        Recruits.ClassOfReserve(kind) is { } soldierClass
            ? API.Text.GetNameString(Recruits.RewardIds[(int)soldierClass])
            : API.Text.GetUIString("UIResType" + kind);

    /// <summary>Returns the text for an entry of the log.</summary>
    /// <returns>The text, or null if the entry can't be read.</returns>
    public static string? FormatEntry(FortLogEntry entry)
    {
        (string Key, int ValueCount)? text = entry.What switch
        {
            Fort_Log_TYPE.FORT_LOG_TYPE_BUILD => ("AllianceFortInfoPanel6", 1), // "{0} began to build."
            Fort_Log_TYPE.FORT_LOG_TYPE_CARRIAGE => ("AllianceFortInfoPanel2", 1 + Goods.Kinds.Count), // "{0} brought: {1}."
            Fort_Log_TYPE.FORT_LOG_TYPE_TRANSFER => ("AllianceFortInfoPanel3", 1), // "{0} moved an army here."
            Fort_Log_TYPE.FORT_LOG_TYPE_RETREAT => ("AllianceFortInfoPanel4", 1), // "{0} called an army home."
            Fort_Log_TYPE.FORT_LOG_TYPE_ATTACK => ("AllianceFortInfoPanel5", 3), // "{0} of {1} attacked: {2} damage."
            Fort_Log_TYPE.FORT_LOG_TYPE_FINISH => ("AllianceFortInfoPanel1", 1), // "{0} finished the building."
            _ => null,
        };
        if (text is not var (key, valueCount))
            return null;
        var parts = entry.About.Split('|');
        if (parts.Length < valueCount)
        {
            LogHelper.LogError("Parameter does not match in the log of a fort: ", entry.What);
            return null;
        }
        if (entry.What == Fort_Log_TYPE.FORT_LOG_TYPE_CARRIAGE)
            return API.Text.GetUIString(key, parts[0], FormatGoods(parts[1..]));
        return API.Text.GetUIString(key, [.. parts.Take(valueCount)]);
    }
}
