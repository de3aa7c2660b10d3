/*
 * Offers a static Reset with an empty body, so calling it changes nothing.
 */
namespace Ordovan.GameLogic.Define;

public static class LocalPathDefine
{
    public static void Reset() { }
}
