namespace Ordovan.GameLogic.UI;

/// <summary>A line of the description of a piece of equipment.</summary>
public sealed class EquipDetailData(TextLine.Type type, string content) : TextLine(type, content)
{
    /// <summary>Returns the lines about a piece of equipment: the level that it requires, and its effects.</summary>
    /// <param name="wearer">The hero who would wear it. The required level is red if this hero hasn't reached
    /// it.</param>
    public static List<EquipDetailData> About(string id, General? wearer = null)
    {
        if (Tables.Get<DEquipmentEffectSer>()?.GetByID(id) is not { } effect)
            return [];
        var requiredLevel = API.Text.GetUIString("UI_Equip15", effect.WearLevel); // "From hero level {0}"
        if (wearer?.nLevel < effect.WearLevel)
            requiredLevel = API.Text.GetUIString("StaticsFontColorRed2", requiredLevel);
        return
        [
            new(Type.Title, API.Text.GetUIString("UI_Equip05")), // "Effects"
            new(Type.Desc, requiredLevel),
            .. effect.ListDes.Select(static line => new EquipDetailData(Type.Desc, line)),
        ];
    }
}

/// <summary>A line about a piece of equipment.</summary>
[Layout("TextLineCell")]
public sealed class EquipDetailCell : TextLineCell;

/// <summary>A narrower row for comparing two pieces of equipment side by side.</summary>
[Layout("PieceLineCell")]
public sealed class PieceLineCell : TextLineCell;
