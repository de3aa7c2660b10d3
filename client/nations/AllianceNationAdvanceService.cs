namespace Ordovan.GameLogic.Service;

/// <summary>The window that explains how alliances become nations and are promoted.</summary>
public sealed class AllianceNationAdvanceService : WindowService<AllianceNationAdvance>;
