namespace Ordovan.GameLogic.Define;

/// <summary>The ids of sounds that panels play. An id that the sound table doesn't contain makes no sound.</summary>
public static partial class UISoundCode
{
    public const string DressUp = "DressUp";
    public const string Smelting = "Smelting";
    public const string system_buy_sure = "system_buy_sure";
}
