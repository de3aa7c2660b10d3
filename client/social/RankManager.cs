/*
 * Declares no state and no behaviour, so instances carry nothing.
 */
namespace Ordovan.GameLogic.Rank;

public sealed class RankManager
{
}
