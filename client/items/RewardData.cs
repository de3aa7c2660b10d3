namespace Ordovan.GameLogic.UI;

/// <summary>Not in use. A row of rewards as its texts.</summary>
public sealed record RewardData(string ID, string Name, string Capital, string Resource, string CardFavor, string Hero, string Buffer, string Item);
