namespace Ordovan.GameLogic.Service;

/// <summary>What the technologies are, and what they bring.</summary>
public sealed class TechnologyDataService : BaseService
{
    public ScieTechInfo? GetScieTechInfo(int id) => API.Serial.GetSerializer<ScieTechSerializer>()?.GetScieTechInfo(id);

    /// <summary>How many there are to find out, in all eras.</summary>
    public int Count => API.Serial.GetSerializer<ScieTechSerializer>()?.Count ?? 0;

    /// <summary>All that a technology grants, one after the other: to the city, or else to the heroes.</summary>
    public string GetTechnologDes(int id)
    {
        if (GetScieTechInfo(id) is not { } technology) return "";
        var granted = API.Serial.GetSerializer<CityPropPackSerializer>()?.GetPackInfo(technology.Modify)?.PropList
            ?? API.Serial.GetSerializer<HeroPropPackSerializer>()?.GetPackInfo(technology.Modify)?.PropList;
        return string.Concat(granted?.Select(GetPropString) ?? []);
    }

    public string GetPropString(PropInfo? prop) => prop is null ? ""
        : API.Text.GetUIString($"UIPropName_{prop.PropName}{API.Text.GetUIString("UIPropType_" + prop.PropType)}{prop.PropVaule}");
}
