namespace Ordovan.GameLogic.Service;

/// <summary>The technologies, and descriptions of their effects.</summary>
public sealed class TechnologyDataService : BaseService
{
    public ScieTechInfo? GetScieTechInfo(int id) => Tables.Get<ScieTechSerializer>()?.GetScieTechInfo(id);

    /// <summary>The number of technologies in all eras.</summary>
    public int Count => Tables.Get<ScieTechSerializer>()?.Count ?? 0;

    /// <summary>
    /// Describes the bonuses of a technology. They could also come from the table "HeroPropPack", but none does so far.
    /// </summary>
    public string GetTechnologDes(int id)
    {
        if (GetScieTechInfo(id) is not { } technology)
            return "";
        var effects = Tables.Get<CityPropPackSerializer>()?.GetPackInfo(technology.Modify)?.PropList
            ?? Tables.Get<HeroPropPackSerializer>()?.GetPackInfo(technology.Modify)?.PropList;
        return string.Concat(effects?.Select(GetPropString) ?? []);
    }

    /// <summary>Returns the description of an effect in the player's language, or an empty text for null.</summary>
    public string GetPropString(PropInfo? prop) =>
        prop is null
            ? ""
            : API.Text.GetUIString(
                Research.EffectKey(prop.PropName, prop.PropVaule, API.Text.GetUIString("UIPropType_" + prop.PropType))
            );
}
