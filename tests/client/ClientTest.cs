using Ordovan.Core;
using TestKit;

namespace ClientTests;

/// <summary>Base of every test of the client: starts with nothing left over from the test before.</summary>
public abstract class ClientTest : ErrorWatch
{
    protected ClientTest() => StaticState.Reset();
}
