/*
 * Declares a sealed class with no members, static or otherwise.
 */
namespace Ordovan.Core.Helpers;

public sealed class TimeHelper
{
}
