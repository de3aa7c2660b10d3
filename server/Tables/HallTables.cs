using Common;

namespace Server;

// The rows of tables in content/tables/hall. Comments in the .xml files there explain the less obvious columns.

/// <summary>
/// The gifts of the partner's game hall. Those that end in "ForQQ" are for all its users, the others for paying
/// members.
/// </summary>
[Table("BlueJewelModule")]
public sealed class BlueJewelModuleConfig : PlainRow
{
    public int EverydayIdForQQ => Int("EverydayIdForQQ");
    public int NewHandAwardId => Int("NewHandAwardId");
    public int NewHandAwardIdForQQ => Int("NewHandAwardIdForQQ");

    /// <summary>
    /// The player levels at which members of the partner's game hall get a gift, and the reward for each.
    /// </summary>
    public IEnumerable<(string Name, long Value)> PlayerLevelGift => Pairs("PlayerLevelGift");

    /// <inheritdoc cref="PlayerLevelGift"/>
    public IEnumerable<(string Name, long Value)> PlayerLevelGiftForQQ => Pairs("PlayerLevelGiftForQQ");
}
