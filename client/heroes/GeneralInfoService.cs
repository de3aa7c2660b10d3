namespace Ordovan.GameLogic.Service;

public sealed class GeneralInfoService : ShellService
{
    public List<General> GetGenerals() => [];
    /// <summary>One of the player's heroes.</summary>
    public General? GetGeneralByUID(string heroUid) => null;
    /// <summary>Whether the player has ever held this card.</summary>
    public bool IsHadByID(string id) => false;
    /// <summary>A hero of level 1 as his card describes him, to be shown.</summary>
    public General? GetCard(string id) => API.Serial.GetSerializer<HeroSerializer>()?.GetHeroInfoByHeroId(id) is { } card ? new(card, false, 1, 0) : null;
}
