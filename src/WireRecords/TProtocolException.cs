namespace WireRecords;

/// <summary>The bytes are no record, or the record can't be put into bytes.</summary>
public sealed class TProtocolException(string message) : Exception(message);
