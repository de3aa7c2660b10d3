namespace Ordovan.GameLogic.Service;

/// <summary>Tells how alliances become nations and rise.</summary>
public sealed class AllianceNationAdvanceService : WindowService<AllianceNationAdvance>;
