namespace Ordovan.GameLogic.UI;

/// <summary>A row of the table of rewards, with its columns as text. Not in use.</summary>
public sealed record RewardData(
    string ID,
    string Name,
    string Capital,
    string Resource,
    string CardFavor,
    string Hero,
    string Buffer,
    string Item
);
