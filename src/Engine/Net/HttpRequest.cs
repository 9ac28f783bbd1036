namespace Engine;

/// <summary>One request to a web server, or the reading of a local file by its "file:" address.</summary>
public sealed record HttpRequest(string Address)
{
    public HttpMethod Method { get; init; } = HttpMethod.Get;

    /// <summary>Sent as it is, without a type.</summary>
    public byte[]? Body { get; init; }

    /// <summary>For finding the server and reaching it.</summary>
    public TimeSpan ConnectTimeout { get; init; } = TimeSpan.FromSeconds(20);

    /// <summary>For everything, from the call to the last byte.</summary>
    public TimeSpan Timeout { get; init; } = TimeSpan.FromSeconds(60);

    /// <summary>A longer answer fails. To be set for pictures, clips and the like.</summary>
    public int MaxBytes { get; init; } = 1_000_000;

    /// <summary>False closes the connection after the answer.</summary>
    public bool KeepAlive { get; init; } = true;
}

/// <summary>What the server answered, success or not.</summary>
/// <param name="Address">Where the answer came from in the end, after all redirects.</param>
public sealed record HttpResponse(int Status, byte[] Body, Uri Address)
{
    public bool IsSuccess => Status is (>= 200 and < 300) or 304;

    public string Text => System.Text.Encoding.UTF8.GetString(Body);
}
