namespace Ordovan.GameLogic.Service;

public sealed class GeneralInfoService : ShellService
{
    public List<General> GetGenerals() => [];
    /// <summary>One of the player's heroes.</summary>
    public General? GetGeneralByUID(string heroUid) => null;
    public General? GetGeneralByID(string? id) => null;
    public General? GetGeneralByCfg(string? id) => GetGeneralByID(id);
    /// <summary>Whether the player has this hero, or what he evolves to, or what he evolved from.</summary>
    public bool HasGenOrOrEvoByID(string? strID, out General? general, bool bincludeThisHero, bool bincludeEvoHero, bool bincludeUnevoHero, bool bTurnCardTohero)
    {
        general = null;
        return false;
    }
    /// <summary>Whether the player has ever held this card.</summary>
    public bool IsHadByID(string id) => false;
    /// <summary>A hero of level 1 as his card describes him, to be shown.</summary>
    public General? GetCard(string id) => API.Serial.GetSerializer<HeroSerializer>()?.GetHeroInfoByHeroId(id) is { } card ? new(card, false, 1, 0) : null;
}
