namespace Ordovan.GameLogic.UI;

/// <summary>Types and constants shared by the windows about the player's land and buffs.</summary>
public static partial class PlayerInfoHelper
{
    /// <summary>The groups in a list of buffs.</summary>
    public enum BuffType
    {
        None = 0,
        Fight = 1,
        Economy = 2,
        Assist = 3,
    }

    /// <summary>Whether the buffs of the player or of a city are shown.</summary>
    public enum InfoType
    {
        None = 0,
        Role = 1,
        City = 2,
    }

    /// <summary>The kinds of holdings on the map. The main city isn't among them.</summary>
    public enum LandInfoType
    {
        None = -1,

        /// <summary>A branch city.</summary>
        SubCity,

        /// <summary>An outpost.</summary>
        AttachCity,

        /// <summary>A field with a special resource.</summary>
        SpecialRes,
        Food,
        Wood,
        Iron,
        Stone,

        /// <summary>A field without a resource.</summary>
        BaseLand,

        /// <summary>An alliance building that the player has founded.</summary>
        Other,

        /// <summary>A building on the player's land that doesn't belong to a resource field.</summary>
        PerBuild,
    }
}
