namespace Ordovan.GameLogic.Define;

/// <summary>Privileges of players who come from the QQ platform.</summary>
public enum BJType { BJ_NONE = 0, BJ_NORMAL = 1, BJ_LUXURY = 2, BJ_MAX = 3 }
