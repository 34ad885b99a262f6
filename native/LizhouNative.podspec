Pod::Spec.new do |s|
  s.name = 'LizhouNative'
  s.version = '1.0.0'
  s.summary = 'The plugins that the app adds to its iOS shell'
  s.license = { :type => 'Proprietary', :text => 'All rights reserved' }
  s.homepage = 'https://capacitorjs.com'
  s.author = '栗舟'
  s.source = { :path => '.' }
  s.source_files = 'ios/**/*.swift'
  s.ios.deployment_target = '14.0'
  s.dependency 'Capacitor'
  s.swift_version = '5.1'
end
