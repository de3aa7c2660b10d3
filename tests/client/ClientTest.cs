using Ordovan.Core;
using TestKit;

namespace ClientTests;

/// <summary>
/// Base class of all client tests. Resets static state first, so that nothing is left over from the previous test.
/// </summary>
public abstract class ClientTest : ErrorWatch
{
    protected ClientTest() => StaticState.Reset();
}
